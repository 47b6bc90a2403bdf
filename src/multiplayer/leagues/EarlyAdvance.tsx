import FontAwesome from '@expo/vector-icons/FontAwesome';
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { League, LeagueEarlyAdvance } from '@/domain/records/league';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { GameButton } from '@/ui/GameButton';
import { getLeaguePalette, greenLeagueColors } from '@/ui/getLeagueColors';
import { MyText } from '@/ui/MyText';
import { useLoad } from '@/ui/useLoad';

type Offer = LeagueEarlyAdvance | null | undefined;

/** How many trophies the next league asks for, while there is one that is open to those who have them. */
export const trophiesToAdvance = (offer: Offer) =>
  offer?.isAvailable && offer.nextLeague ? offer.skipConfig?.minimumTrophies : undefined;

type Props = {
  league: League;
  nextLeague: League | null | undefined;
  minimumTrophies: number;
  score: number;
  onAdvance: () => void;
};

/** The way to the next league before the season ends: open, or how far it is. */
export function EarlyAdvance({ minimumTrophies, score, ...props }: Props) {
  if (score >= minimumTrophies) return <AdvanceButton {...props} />;
  return <Progress {...props} minimumTrophies={minimumTrophies} score={score} />;
}

function AdvanceButton({ nextLeague, onAdvance }: Pick<Props, 'nextLeague' | 'onAdvance'>) {
  const texts = useAtomValue(serverTextDictAtom);
  const imageUrl = nextLeague?.unlockedImageUrl;
  const colors = useLoad(useCallback(() => getLeaguePalette(imageUrl), [imageUrl]));
  const palette = colors.status === 'ready' ? colors.value : greenLeagueColors;
  const { outerColor: outer, primaryDarkColor: dark } = palette;
  return (
    <GameButton
      colorPrimary={outer}
      colorShadow={palette.background}
      backdropSize={0}
      shadowHeight={6}
      style={styles.button}
      containerStyle={styles.fill}
      onPress={onAdvance}
    >
      <LinearGradient
        colors={[outer, dark, dark, dark, outer]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={styles.face}
      >
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.buttonText}>
          {capitalizeEachWord(
            fillText(texts[ServerTextKey.LEAGUE_ADVANCE_OPEN_BUTTON], nextLeague?.name ?? ''),
          )}
        </MyText>
        <Image source={imageUrl} contentFit="contain" style={styles.buttonIcon} />
      </LinearGradient>
    </GameButton>
  );
}

function Progress({ league, nextLeague, minimumTrophies, score }: Omit<Props, 'onAdvance'>) {
  const texts = useAtomValue(serverTextDictAtom);
  const size = league.isStarterLeague ? 40 : 45;
  return (
    <View style={styles.progress}>
      <View style={styles.bar}>
        <LinearGradient
          colors={[MyColors.orange, MyColors.yellow]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={[styles.filled, { width: `${Math.min((score / minimumTrophies) * 100, 100)}%` }]}
        />
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.count}>
          {`${score}/${minimumTrophies} ${texts[ServerTextKey.TROPHIES]}`}
        </MyText>
      </View>
      <Image
        source={league.unlockedImageUrl}
        contentFit="contain"
        style={[styles.current, { width: size, height: size }]}
      />
      <View style={styles.next}>
        <Image source={nextLeague?.unlockedImageUrl} contentFit="contain" style={styles.locked} />
        <FontAwesome name="lock" size={20} color={MyColors.white} aria-hidden style={styles.lock} />
      </View>
      <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.missing}>
        {fillText(texts[ServerTextKey.LEAGUE_ADVANCE_UNLOCK], minimumTrophies - score)}
      </MyText>
    </View>
  );
}

const shadow = {
  textShadowColor: MyColors.black,
  textShadowOffset: { width: 0, height: 1 },
  textShadowRadius: 2,
} as const;
const styles = StyleSheet.create({
  button: { height: 56, marginTop: 6 },
  fill: { flex: 1, height: '100%' },
  face: {
    flex: 1,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
  },
  buttonText: {
    ...shadow,
    flexShrink: 1,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: ThemeFontSizes.Large,
  },
  buttonIcon: { width: 35, height: 35 },
  progress: { paddingTop: 8 },
  bar: {
    height: 30,
    marginHorizontal: 20,
    justifyContent: 'center',
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
  },
  filled: { position: 'absolute', top: 0, bottom: 0, left: 0 },
  count: {
    ...shadow,
    marginHorizontal: 28,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: 16,
    textAlign: 'center',
  },
  current: { position: 'absolute', top: 0, left: 0 },
  next: {
    position: 'absolute',
    top: 0,
    right: 0,
    width: 45,
    height: 45,
    alignItems: 'center',
    justifyContent: 'center',
  },
  locked: { position: 'absolute', width: 45, height: 45, opacity: 0.7 },
  lock: shadow,
  missing: { marginTop: 8, color: MyColors.white, fontSize: ThemeFontSizes.Small, textAlign: 'center' },
});
