import FontAwesome from '@expo/vector-icons/FontAwesome';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { memo, type Ref } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import CrownIcon from '@/artwork/CrownIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userLanguageCodeAtom } from '@/domain/atoms/user';
import { PrizeDrawBannerTypeLocal } from '@/domain/LocalEnums';
import type { PrizeDrawDisplayDTO } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { formatDate } from '@/domain/utils/dates';
import { capitalizeEachWord, lowerCase, upperCase } from '@/domain/utils/text';
import { DiagonalBanner } from '@/ui/DiagonalBanner';
import { EndsIn } from '@/ui/EndsIn';
import { MyText } from '@/ui/MyText';
import { PrizePicture } from '../PrizePicture';
import { Divider } from '../win/Divider';
import { entryText } from './entryText';
import { WinnerName } from './WinnerName';
import { winnersOf } from './winnersOf';

const ribbons = new Map<unknown, { text: ServerTextKey; color: string }>([
  [PrizeDrawBannerTypeLocal.New, { text: ServerTextKey.NEW, color: '#E5AA22' }],
  [PrizeDrawBannerTypeLocal.EndsSoon, { text: ServerTextKey.ENDS_SOON, color: '#EA5455' }],
  [PrizeDrawBannerTypeLocal.BigPrize, { text: ServerTextKey.BIG_PRIZE, color: '#4E61DB' }],
  [PrizeDrawBannerTypeLocal.Special, { text: ServerTextKey.SPECIAL, color: '#f78da7' }],
]);

type Props = {
  prizeDraw: PrizeDrawDisplayDTO;
  openModal: (prizeDraw: PrizeDrawDisplayDTO) => void;
  ref?: Ref<View>;
};

export const PrizeDrawRow = memo(function PrizeDrawRow({ prizeDraw, openModal, ref }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const prize = prizeDraw.prizes?.[0];
  const ribbon = ribbons.get(prizeDraw.bannerType);
  const name = prizeDraw.name || capitalizeEachWord(texts[ServerTextKey.NO_NAME]);
  return (
    <Pressable
      ref={ref}
      accessibilityRole="button"
      accessibilityLabel={name}
      style={({ pressed }) => [styles.card, pressed && styles.pressed]}
      onPress={() => openModal(prizeDraw)}
    >
      <LinearGradient
        colors={[MyColors.purpleTopGradient, MyColors.purpleBottomGradient]}
        style={styles.panel}
      >
        {prize?.imageUrl ? (
          <PrizePicture prize={prize} style={styles.picture} />
        ) : (
          <View style={styles.picture}>
            <CrownIcon />
          </View>
        )}
      </LinearGradient>
      <View style={styles.facts}>
        <View style={styles.titleRow}>
          {prizeDraw.isCompleted ? (
            <Winners prizeDraw={prizeDraw} />
          ) : (
            <>
              <MyText numberOfLines={2} style={styles.name}>
                {name}
              </MyText>
              <View style={styles.enter}>
                <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={styles.enterText}>
                  {upperCase(texts[ServerTextKey.ENTER])}
                </MyText>
              </View>
            </>
          )}
        </View>
        <Divider />
        <View style={styles.infoRow}>
          <MyText numberOfLines={2} adjustsFontSizeToFit style={styles.info}>
            {prizeDraw.isCompleted ? name : entryText(texts, prizeDraw)}
          </MyText>
          <Divider upright />
          {prizeDraw.isCompleted ? (
            <EndDate endDate={prizeDraw.endDate} />
          ) : (
            <EndsIn endDate={prizeDraw.endDate} maxScale={1} style={styles.info} />
          )}
        </View>
      </View>
      {ribbon && (
        <DiagonalBanner
          leftCorner
          bannerText={
            ribbon.text === ServerTextKey.NEW || ribbon.text === ServerTextKey.SPECIAL
              ? texts[ribbon.text]
              : capitalizeEachWord(texts[ribbon.text])
          }
          backgroundColor={ribbon.color}
          textColor={MyColors.white}
          maxFontSize={14}
        />
      )}
    </Pressable>
  );
});

function Winners({ prizeDraw }: Pick<Props, 'prizeDraw'>) {
  const texts = useAtomValue(serverTextDictAtom);
  const [winner, ...others] = winnersOf(prizeDraw);
  return (
    <>
      <FontAwesome name="trophy" size={22} color="#E5AA22" />
      <View style={styles.winners}>
        <WinnerName
          winner={winner ?? { username: capitalizeEachWord(texts[ServerTextKey.NO_WINNER]) }}
          baseTextColor="#444444"
          fontFamily={MY_FONT_FAMILY_BOLD}
          fontSize={18}
          height={26}
          paddingRight={4}
        />
        {others.length > 0 && (
          <MyText style={styles.more}>{`+ ${others.length} ${lowerCase(texts[ServerTextKey.MORE])}`}</MyText>
        )}
      </View>
    </>
  );
}

function EndDate({ endDate }: Pick<PrizeDrawDisplayDTO, 'endDate'>) {
  const texts = useAtomValue(serverTextDictAtom);
  const languageCode = useAtomValue(userLanguageCodeAtom);
  const day = formatDate(endDate, 'MMM D', languageCode);
  return (
    <MyText numberOfLines={2} maxScale={1} style={styles.info}>
      {day
        ? fillText(texts[ServerTextKey.ENDED_X], day)
        : capitalizeEachWord(texts[ServerTextKey.DRAW_ENDED])}
    </MyText>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    height: 110,
    marginHorizontal: 10,
    overflow: 'hidden',
    borderRadius: 12,
    backgroundColor: MyColors.white,
  },
  pressed: { opacity: 0.8 },
  panel: { width: 100, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 75, height: 75 },
  facts: { flex: 1, paddingHorizontal: 10 },
  titleRow: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: {
    flex: 1,
    minWidth: 0,
    color: MyColors.black,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
  },
  enter: {
    // A circle, until another language's word needs more room.
    minWidth: 48,
    maxWidth: 96,
    height: 48,
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 24,
    backgroundColor: MyColors.green,
  },
  enterText: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: 12,
    textAlign: 'center',
  },
  winners: { flex: 1 },
  more: { color: MyColors.gray, fontSize: ThemeFontSizes.Tiny },
  infoRow: { flexDirection: 'row', alignItems: 'center', height: 42 },
  info: {
    flex: 1,
    color: MyColors.gray,
    fontSize: ThemeFontSizes.Tiny,
    fontVariant: ['tabular-nums'],
    textAlign: 'center',
  },
});
