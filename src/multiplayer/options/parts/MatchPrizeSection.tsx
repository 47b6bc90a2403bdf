import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { MultiplayerPricingDTO } from '@/domain/records/multiplayer';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { LuckiestGuy, MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { SectionTitle } from './SectionTitle';

/** What the winner gets, and what the loser loses. */
export function MatchPrizeSection({ prizes, trophyDeduction }: MultiplayerPricingDTO) {
  const texts = useAtomValue(serverTextDictAtom);
  const trophy = prizes?.find(({ prizeType }) => prizeType === PrizeTypeLocal.Trophies);
  const trophies = trophy?.amount;
  const lossKey =
    trophyDeduction === 1
      ? ServerTextKey.MULTIPLAYER_OPTIONS_TROPHY_DEDUCTION_SINGULAR_TITLE
      : ServerTextKey.MULTIPLAYER_OPTIONS_TROPHY_DEDUCTION_PLURAL_TITLE;
  const loss = fillText(texts[lossKey], `-${trophyDeduction}`);
  return (
    <>
      {!!prizes?.length && (
        <>
          <SectionTitle icon="gift" title={texts[ServerTextKey.MATCH_PRIZES]} />
          {prizes.length === 1 && trophy && trophies ? (
            <LinearGradient
              colors={[MyColors.orange, MyColors.yellow]}
              start={{ x: 0, y: 0 }}
              end={{ x: 1, y: 0 }}
              style={styles.trophies}
            >
              <MyText maxScale={1} style={styles.amount}>{`+${trophies}`}</MyText>
              <Image source={trophy.imageUrl} contentFit="contain" style={styles.trophy} />
            </LinearGradient>
          ) : (
            <View style={styles.tiles}>
              {prizes.map(({ id, imageUrl, amount }, index) => (
                <View key={id ?? index} style={styles.tile}>
                  <Image source={imageUrl} contentFit="contain" style={styles.picture} />
                  <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.tileAmount}>
                    {amount}
                  </MyText>
                </View>
              ))}
            </View>
          )}
        </>
      )}
      {!trophy || !trophies ? (
        <MyText style={styles.line}>
          {capitalizeEachWord(texts[ServerTextKey.NO_TROPHIES_WILL_BE_AWARDED])}
        </MyText>
      ) : (
        !!trophyDeduction && (
          <View style={styles.loss}>
            <Image source={trophy.imageUrl} contentFit="contain" style={styles.smallTrophy} />
            <MyText style={styles.line}>{capitalizeEachWord(loss)}</MyText>
          </View>
        )
      )}
    </>
  );
}

const styles = StyleSheet.create({
  trophies: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    height: 76,
    marginTop: 6,
    borderRadius: 10,
  },
  // The picture is golden, too.
  trophy: { width: 62, height: 62, borderRadius: 31, backgroundColor: 'rgba(0, 0, 0, 0.3)' },
  smallTrophy: { width: 24, height: 24 },
  amount: {
    color: MyColors.white,
    fontFamily: LuckiestGuy,
    fontSize: 44,
    lineHeight: 50,
    textShadowColor: 'rgba(0, 0, 0, 0.45)',
    textShadowOffset: { width: 0, height: 2 },
    textShadowRadius: 2,
  },
  tiles: { flexDirection: 'row', gap: 8, marginTop: 6 },
  tile: { flex: 1, alignItems: 'center', padding: 8, borderRadius: 10, backgroundColor: '#FFFFFF33' },
  picture: { width: '100%', height: 56 },
  tileAmount: { color: MyColors.white, fontFamily: LuckiestGuy, fontSize: ThemeFontSizes.Large },
  loss: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  line: {
    marginVertical: 10,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'center',
  },
});
