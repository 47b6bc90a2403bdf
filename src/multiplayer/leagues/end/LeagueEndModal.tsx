import { Image } from 'expo-image';
import { StatusBar } from 'expo-status-bar';
import { useAtomValue } from 'jotai';
import { type ComponentProps, type ReactNode, useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import TrophyIcon from '@/artwork/TrophyIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { Notification } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { LuckiestGuy, MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { getNumberWithOrdinal } from '@/domain/utils/numbers';
import { capitalizeEachWord, upperCase } from '@/domain/utils/text';
import { AnimatedCount } from '@/ui/AnimatedCount';
import { DialogLayer } from '@/ui/DialogLayer';
import { GameButton } from '@/ui/GameButton';
import { GoldTitleFullWidth } from '@/ui/GoldTitleFullWidth';
import { LightRays } from '@/ui/LightRays';
import { MyText } from '@/ui/MyText';
import { type SeasonReport, seasonReport } from './seasonReport';
import { REVEAL_MS, useEndMotion } from './useEndMotion';

type Props = { notification: Notification; closeModal: () => void };

/** How a season ended for the player. Only its button closes it. */
export function LeagueEndModal({ notification, closeModal }: Props) {
  const [report] = useState(() => seasonReport(notification));
  return (
    <DialogLayer isUncalled animationType="fade" statusBarTranslucent>
      <StatusBar style="light" />
      <Report report={report} onContinue={closeModal} />
    </DialogLayer>
  );
}

const titleOf = ({ isSkip, isPromoted, isMaintained }: SeasonReport) => {
  if (isSkip) return ServerTextKey.LEAGUE_SKIP;
  if (isPromoted) return ServerTextKey.PROMOTED;
  return isMaintained ? ServerTextKey.MAINTAINED : ServerTextKey.DEMOTED;
};

function Report({ report, onContinue }: { report: SeasonReport; onContinue: () => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  const { top, bottom } = useSafeAreaInsets();
  const { width, height } = useWindowDimensions();
  const motion = useEndMotion(report);
  const [isRevealed, setIsRevealed] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsRevealed(true), REVEAL_MS);
    return () => clearTimeout(timer);
  }, []);

  const { currentLeagueImageUrl: current, previousLeagueImageUrl: previous } = report;
  const size = Math.min(width * 0.55, height * 0.28);
  const picture = { width: size, height: size };
  const icon = (source: string | null | undefined, tintColor?: string) => (
    <Image source={source} contentFit="contain" tintColor={tintColor} style={picture} />
  );

  const league = () => {
    if (report.isChampion) return <Turning style={motion.champion}>{icon(current)}</Turning>;
    if (report.isDemoted) {
      return (
        <>
          {!isRevealed && (
            <Turning isOver style={motion.previousOut}>
              {icon(previous)}
            </Turning>
          )}
          <Turning style={motion.dropIn}>{icon(current)}</Turning>
        </>
      );
    }
    const shown = isRevealed ? current : previous;
    return (
      <>
        <Turning style={motion.icon}>{icon(shown)}</Turning>
        {report.isPromoted && (
          <Turning isOver style={motion.flash}>
            {icon(shown, MyColors.white)}
          </Turning>
        )}
      </>
    );
  };

  return (
    <View style={[styles.screen, { paddingTop: top + 10, paddingBottom: bottom + 14 }]}>
      <Animated.View style={[styles.title, motion.title]}>
        <GoldTitleFullWidth title={upperCase(texts[titleOf(report)])} fontSize={70} />
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.league}>
          {report.currentLeague}
        </MyText>
      </Animated.View>
      <View style={styles.stage}>
        {isRevealed && !report.isDemoted && <LightRays size={width * 0.8} style={styles.rays} />}
        {league()}
      </View>
      <View style={styles.stats}>
        {report.isSkip ? <SkipStats {...{ report, motion }} /> : <SeasonStats {...{ report, motion }} />}
      </View>
      <GameButton
        colorPrimary={MyColors.green}
        colorShadow={MyColors.greenPressed}
        backdropSize={0}
        style={styles.button}
        onPress={onContinue}
      >
        <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={styles.buttonText}>
          {upperCase(texts[ServerTextKey.CONTINUE])}
        </MyText>
      </GameButton>
    </View>
  );
}

type TurningProps = {
  isOver?: boolean;
  style: ComponentProps<typeof Animated.View>['style'];
  children: ReactNode;
};

/** On iPhones, what turns and what lies beside it cut through each other, unless it has a flat parent of its own. */
function Turning({ isOver, style, children }: TurningProps) {
  return (
    <View collapsable={false} style={isOver && styles.over}>
      <Animated.View style={style}>{children}</Animated.View>
    </View>
  );
}

type StatsProps = { report: SeasonReport; motion: ReturnType<typeof useEndMotion> };

function SkipStats({ report, motion }: StatsProps) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <>
      <Animated.View style={[styles.row, styles.centred, motion.placement]}>
        <MyText numberOfLines={2} adjustsFontSizeToFit style={styles.skip}>
          {texts[ServerTextKey.LEAGUE_SKIP_MODAL_DESCRIPTION]}
        </MyText>
      </Animated.View>
      <Animated.View style={[styles.row, styles.centred, motion.skippedTo]}>
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.skippedTo}>
          {capitalizeEachWord(fillText(texts[ServerTextKey.X_LEAGUE], report.currentLeague ?? ''))}
        </MyText>
      </Animated.View>
    </>
  );
}

function SeasonStats({ report, motion }: StatsProps) {
  const texts = useAtomValue(serverTextDictAtom);
  const { prizeNames, prizeWonAmount, prizeWonImage } = report;
  const size = prizeNames === undefined ? 30 : 25;
  const label = (key: ServerTextKey) => (
    <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={[styles.label, { fontSize: size }]}>
      {texts[key]}
    </MyText>
  );
  const value = (content: ReactNode) => (
    <MyText maxScale={1} style={styles.value}>
      {content}
    </MyText>
  );
  return (
    <>
      <Animated.View style={[styles.row, motion.placement]}>
        {label(ServerTextKey.PLACEMENT)}
        {value(getNumberWithOrdinal(report.previousRank ?? 0))}
      </Animated.View>
      <Animated.View style={[styles.row, motion.trophies]}>
        {label(ServerTextKey.TROPHIES)}
        <TrophyIcon width={30} height={30} aria-hidden />
        {value(<AnimatedCount number={report.previousScore ?? 0} />)}
      </Animated.View>
      <Animated.View style={[styles.row, prizeNames !== undefined && styles.centred, motion.reward]}>
        {prizeNames === undefined ? (
          <>
            {label(ServerTextKey.REWARDS)}
            {prizeWonAmount ? (
              <>
                <Image source={prizeWonImage} contentFit="contain" style={styles.prize} />
                {value(<AnimatedCount number={prizeWonAmount} />)}
              </>
            ) : (
              value('—')
            )}
          </>
        ) : (
          <MyText numberOfLines={3} adjustsFontSizeToFit maxScale={1} style={styles.prizeNames}>
            {`${texts[ServerTextKey.REWARDS_EARNED]}: ${prizeNames}`}
          </MyText>
        )}
      </Animated.View>
    </>
  );
}

const bold = { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD } as const;
const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden', backgroundColor: 'rgba(0, 0, 0, 0.9)' },
  title: { alignItems: 'center' },
  league: { color: MyColors.white, fontFamily: LuckiestGuy, fontSize: 36 },
  stage: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  over: { position: 'absolute' },
  rays: { opacity: 0.5 },
  stats: { width: '100%', maxWidth: 440, alignSelf: 'center', paddingHorizontal: 24, marginBottom: 10 },
  row: { minHeight: 50, flexDirection: 'row', alignItems: 'center', gap: 8 },
  centred: { justifyContent: 'center' },
  label: { ...bold, flex: 1 },
  value: { ...bold, fontSize: 30 },
  prize: { width: 40, height: 40 },
  prizeNames: { ...bold, fontSize: 25, textAlign: 'center' },
  skip: { ...bold, fontSize: 24, textAlign: 'center' },
  skippedTo: { color: MyColors.yellow, fontFamily: LuckiestGuy, fontSize: 34, textAlign: 'center' },
  button: { width: '88%', maxWidth: 400, alignSelf: 'center', height: 74 },
  buttonText: { color: MyColors.white, fontFamily: LuckiestGuy, fontSize: 36 },
});
