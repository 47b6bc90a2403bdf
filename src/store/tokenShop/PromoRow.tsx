import FontAwesome from '@expo/vector-icons/FontAwesome';
import { Image } from 'expo-image';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { serverNow } from '@/domain/serverClock';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { GameButton } from '@/ui/GameButton';
import { MyText } from '@/ui/MyText';
import { TextTimeCounter } from '@/ui/TextTimeCounter';
import { CompletedBar, PriceLabel, type RowProps, Verifying } from './rowParts';

/** What the button takes beside its picture, to the sides and below. */
const SIDES = 18;
const PRICE_HEIGHT = 42;
const USUAL_HEIGHT = 250;
const DAY_MS = 86_400_000;

type Props = RowProps & {
  /** Bought just now, and not to be had again before a while has passed. */
  isCoolingDown: boolean;
  onUnlock: () => void;
};

/** A promotion, with its picture over the full width. */
export function PromoRow({
  row,
  price,
  isVerifying,
  isCompleted,
  isDisabled,
  isCoolingDown,
  onPress,
  onUnlock,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { name, imageUrl, isUnlocked, unlocksAt } = row.product;
  const [width, setWidth] = useState(0);
  const [ratio, setRatio] = useState<number>();
  // The picture holds the words, so it is shown whole.
  const height = width && ratio ? (width - SIDES) / ratio + PRICE_HEIGHT : USUAL_HEIGHT;
  return (
    <View style={styles.line} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <GameButton
        accessibilityLabel={`${name ?? ''}, ${price}`}
        disableSound
        disabled={isDisabled}
        style={{ height }}
        containerStyle={styles.face}
        onPress={onPress}
      >
        <View style={styles.frame}>
          <Image
            source={imageUrl}
            contentFit="cover"
            style={StyleSheet.absoluteFill}
            // Android tells the size that it drew, which follows from this height.
            onLoad={({ source }) => setRatio((known) => known ?? (source.width / source.height || undefined))}
          />
          {isDisabled && (
            <View style={styles.shade}>
              {isVerifying && <Verifying />}
              {!isVerifying && (!isUnlocked || isCoolingDown) && (
                <View style={styles.badge}>
                  <FontAwesome name="lock" size={28} color={MyColors.white} />
                  <MyText style={styles.title}>
                    {`${capitalizeEachWord(texts[ServerTextKey.ACTIVE_NOW])}!`}
                  </MyText>
                  {!isUnlocked && <UnlockTime unlocksAt={Date.parse(unlocksAt ?? '')} onUnlock={onUnlock} />}
                </View>
              )}
            </View>
          )}
          {isCompleted && <CompletedBar />}
        </View>
        <PriceLabel price={price} />
      </GameButton>
    </View>
  );
}

function UnlockTime({ unlocksAt, onUnlock }: { unlocksAt: number; onUnlock: () => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  if (Number.isNaN(unlocksAt)) return null;
  const days = Math.floor((unlocksAt - serverNow()) / DAY_MS);
  return (
    <View style={styles.time}>
      <MyText style={styles.text}>{`${capitalizeEachWord(texts[ServerTextKey.EXPIRES_IN])}: `}</MyText>
      {days > 2 ? (
        <MyText style={styles.text}>{`${days} ${texts[ServerTextKey.DAYS]}`}</MyText>
      ) : (
        <TextTimeCounter endsAt={unlocksAt} onFinish={onUnlock} style={styles.text} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { width: '100%', paddingHorizontal: 4 },
  face: { width: '100%', height: '100%', padding: 5, gap: 5 },
  frame: { flex: 1, borderRadius: 10, overflow: 'hidden' },
  shade: { ...StyleSheet.absoluteFill, justifyContent: 'center', backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  badge: { alignItems: 'center', gap: 6 },
  title: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_EXTRA_BOLD, fontSize: ThemeFontSizes.Large },
  time: { flexDirection: 'row', alignItems: 'center' },
  text: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Medium },
});
