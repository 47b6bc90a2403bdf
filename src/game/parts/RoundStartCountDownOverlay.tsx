import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { GameScreenZIndexEnum } from '../round/gameState';
import { AnimateCountDownTextArray } from './AnimateCountDownTextArray';
import { readableOnGreen } from './readableOnGreen';

const LONG_COUNT = { textArray: ['3', '2', '1', 'GOLF'], totalAnimTime: 1800 };
const SHORT_COUNT = { textArray: ['GOLF'], totalAnimTime: 400 };

type Props = { onComplete: () => void; shortTime?: boolean };

/** The moment before a hole's time runs. */
export function RoundStartCountDownOverlay({ onComplete, shortTime = false }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <View style={styles.layer}>
      <View style={styles.column}>
        <MyText
          numberOfLines={1}
          adjustsFontSizeToFit
          accessibilityLiveRegion="assertive"
          style={styles.title}
        >
          {capitalizeEachWord(texts[ServerTextKey.GET_READY])}
        </MyText>
        <AnimateCountDownTextArray
          {...(shortTime ? SHORT_COUNT : LONG_COUNT)}
          containerStyle={styles.word}
          onComplete={onComplete}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    padding: 10,
    alignItems: 'center',
    justifyContent: 'center',
    zIndex: GameScreenZIndexEnum.RoundStartCountDownOverlay,
    pointerEvents: 'none',
  },
  column: { maxWidth: '100%', alignItems: 'center', marginBottom: 15, padding: 2 },
  title: {
    ...readableOnGreen,
    maxWidth: '100%',
    marginBottom: 20,
    color: MyColors.white,
    fontSize: ThemeFontSizes.XXLarge,
    textAlign: 'center',
  },
  word: { height: 60 },
});
