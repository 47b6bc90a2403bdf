import { Image } from 'expo-image';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { Prize, UserPrizeBox } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { Lottie } from '@/platform/Lottie';
import { PrizePicture } from '@/prizes/PrizePicture';
import { MyText } from '@/ui/MyText';
import { useSafeSize } from '../parts/useSafeSize';
import { openedTileSize } from './boxLayout';

const LABEL_HEIGHT = 32;

type Props = {
  box: UserPrizeBox;
  /** Where the three values below begin; they end one higher. Before, they may still be those of another box. */
  from: number;
  /** The box moves aside. */
  slide: SharedValue<number>;
  /** The prizes grow and rise out of the box. */
  rise: SharedValue<number>;
  fade: SharedValue<number>;
};

/** One box bursting open, with its prizes rising above it. */
export function OpeningBox({ box, from, slide, rise, fade }: Props) {
  const { width, height } = useSafeSize();
  const aside = useAnimatedStyle(() => ({
    transform: [{ translateX: 0.1 * width * Math.max(0, slide.value - from) }],
  }));
  const risen = useAnimatedStyle(() => {
    const risenBy = Math.max(0, rise.value - from);
    return {
      opacity: Math.max(0, fade.value - from),
      transform: [{ translateY: -0.3 * height * risenBy }, { scale: risenBy }],
    };
  });
  const prizes = box.awardedPrizes ?? [];
  const tile = openedTileSize(prizes.length, width, height);
  const side = Math.min(tile.width, tile.height - LABEL_HEIGHT);
  return (
    <>
      <Animated.View style={[styles.box, { bottom: 0.1 * height, height: 0.5 * height }, aside]}>
        <BoxPicture box={box} />
      </Animated.View>
      <Animated.View style={[styles.prizes, { bottom: 0.2 * height }, risen]}>
        {prizes.map((prize, at) => (
          <View
            // biome-ignore lint/suspicious/noArrayIndexKey: a box may hold the same prize twice, and never changes
            key={at}
            style={[styles.tile, tile]}
          >
            <PrizePicture prize={prize} style={{ width: side, height: side }} />
            <PrizeLabel prize={prize} />
          </View>
        ))}
      </Animated.View>
    </>
  );
}

function BoxPicture({ box: { prizeBox } }: { box: UserPrizeBox }) {
  const [hasFailed, setHasFailed] = useState(false);
  if (prizeBox?.animationUrl && !hasFailed)
    return (
      <Lottie
        autoPlay
        loop={false}
        source={{ uri: prizeBox.animationUrl }}
        resizeMode="cover"
        onAnimationFailure={() => setHasFailed(true)}
        style={styles.fill}
      />
    );
  // Better a closed box than prizes out of thin air.
  return <Image source={prizeBox?.imageUrl} contentFit="contain" style={styles.fill} />;
}

function PrizeLabel({ prize: { prizeType, amount, name } }: { prize: Prize }) {
  const texts = useAtomValue(serverTextDictAtom);
  const count = amount ?? 1;
  const plays = texts[count > 1 ? ServerTextKey.BONUS_PLAYS : ServerTextKey.BONUS_PLAY];
  const isTicket = prizeType === PrizeTypeLocal.CourseTicket;
  return (
    <MyText numberOfLines={2} adjustsFontSizeToFit minimumFontScale={0.4} style={styles.label}>
      {isTicket ? `${count} ${capitalizeEachWord(plays)}` : name}
    </MyText>
  );
}

const styles = StyleSheet.create({
  box: { position: 'absolute', width: '100%' },
  fill: { width: '100%', height: '100%' },
  prizes: {
    position: 'absolute',
    width: '100%',
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
  },
  tile: { alignItems: 'center', justifyContent: 'center' },
  label: {
    width: '100%',
    maxHeight: LABEL_HEIGHT,
    color: MyColors.white,
    textAlign: 'center',
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
    textShadowColor: MyColors.black,
    textShadowOffset: { width: 1, height: 2 },
    textShadowRadius: 3,
  },
});
