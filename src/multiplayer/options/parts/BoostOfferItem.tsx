import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image } from 'expo-image';
import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import TokensIcon from '@/artwork/TokensIcon';
import type { ServerTextDict } from '@/domain/defaultServerText';
import { BoostUsageTypeLocal, UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import type { BoostOfferDTO } from '@/domain/records/multiplayer';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { DiagonalBanner } from '@/ui/DiagonalBanner';
import { MultiFormatTimer } from '@/ui/MultiFormatTimer';
import { MyText } from '@/ui/MyText';
import { ShadowRectangle } from '@/ui/ShadowRectangle';

const { Timespan, LimitedUses, Hybrid } = BoostUsageTypeLocal;
const ACTIVE = '#0a6600';
const automaticFace = {
  shadowColor: '#376900',
  topTintColor: '#b7ff00',
  gradientColors: ['#90dd03', '#87d502', '#87d502', '#6dbd00', '#63b402'],
};

type Props = {
  boostOfferDTO: BoostOfferDTO;
  serverTextDict: ServerTextDict;
  windowWidth: number;
  itemHeight: number;
  selected: boolean;
  togglePowerUp: () => void;
  /** The time of an owned or automatic one is over. */
  onTimerFinish: () => void;
};

/** One power-up: to be switched on for the match, or at work by itself. */
export const BoostOfferItem = memo(function BoostOfferItem({
  boostOfferDTO: { boost, userOwnedCount, earliestExpiryDate, price },
  serverTextDict,
  windowWidth,
  itemHeight,
  selected,
  togglePowerUp,
  onTimerFinish,
}: Props) {
  const width = Math.min(120, 0.3 * windowWidth);
  const isManual = !!boost?.isManualUse;
  const isOwned = (userOwnedCount ?? 0) > 0;
  const countsUses = boost?.usageType === LimitedUses || boost?.usageType === Hybrid;
  const runsOut = boost?.usageType === Timespan || boost?.usageType === Hybrid;
  const name = boost?.displayName ?? '';
  return (
    <Pressable
      accessibilityRole={isManual ? 'switch' : undefined}
      accessibilityLabel={name}
      accessibilityState={{ checked: selected }}
      disabled={!isManual}
      style={({ pressed }) => [{ width }, pressed && styles.pressed]}
      onPress={togglePowerUp}
    >
      <ShadowRectangle
        shapeWidth={width}
        shapeHeight={itemHeight}
        rectRadius={8}
        isSelected={selected}
        selectedColor={ACTIVE}
        {...(!isManual && automaticFace)}
      >
        <View style={styles.content}>
          <Image source={boost?.imageUrl} contentFit="contain" style={styles.picture} />
          <MyText numberOfLines={2} adjustsFontSizeToFit maxScale={1} style={styles.name}>
            {name}
          </MyText>
          {(isManual ? isOwned : countsUses) && (
            <View style={styles.pill}>
              <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={styles.pillText}>
                {`${userOwnedCount ?? 0} ${serverTextDict[ServerTextKey.BOOST_BANNER_OWNED]}`}
              </MyText>
            </View>
          )}
          {isManual && !isOwned && (
            <View style={styles.pill}>
              <MyText numberOfLines={1} maxScale={1} style={styles.pillText}>
                {price?.amount}
              </MyText>
              {price?.currencyType === UserCurrencyTypeLocal.FreePlays ? (
                <MaterialCommunityIcons name="golf" size={25} color={MyColors.white} />
              ) : (
                <TokensIcon width={25} height={25} />
              )}
            </View>
          )}
          {!!earliestExpiryDate && (isManual ? isOwned : runsOut) && (
            <MultiFormatTimer
              date={earliestExpiryDate}
              style={styles.timer}
              delayOnFinish={isManual ? 1 : 0}
              onFinish={onTimerFinish}
            />
          )}
        </View>
        {selected && (
          <DiagonalBanner
            bannerText={serverTextDict[ServerTextKey.BOOST_BANNER_ACTIVE]}
            backgroundColor={ACTIVE}
            strokeColor={ACTIVE}
            size={50}
            maxFontSize={25}
            showShine
          />
        )}
      </ShadowRectangle>
    </Pressable>
  );
});

const text = { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, textAlign: 'center' } as const;
const styles = StyleSheet.create({
  pressed: { transform: [{ translateY: 2 }] },
  content: { flex: 1, alignItems: 'center', justifyContent: 'space-evenly' },
  picture: { width: '70%', flex: 1, maxHeight: 60 },
  name: { ...text, width: '100%', fontSize: 13 },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minWidth: '70%',
    height: 26,
    marginTop: 2,
    paddingHorizontal: 6,
    borderRadius: 13,
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  pillText: { ...text, fontSize: 14 },
  timer: { ...text, fontSize: 13 },
});
