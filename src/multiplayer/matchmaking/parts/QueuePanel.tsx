import { useAtomValue } from 'jotai';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';
import { MyTimeCounter } from '@/ui/MyTimeCounter';

/** Others play first: how long it will take. */
export function QueuePanel({ seconds }: { seconds: number }) {
  const texts = useAtomValue(serverTextDictAtom);
  const { height } = useWindowDimensions();
  return (
    <View style={styles.panel}>
      <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
        {texts[ServerTextKey.YOU_ARE_UP]}
      </MyText>
      <MyTimeCounter
        until={seconds}
        size={Math.min(30, Math.round(0.036 * height))}
        timeToShow={['M', 'S']}
        showSeparator
        renderTimeLabels
        timeLabels={{ m: texts[ServerTextKey.MINS], s: texts[ServerTextKey.SECS] }}
        timeLabelStyle={styles.light}
        separatorStyle={styles.light}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: {
    alignItems: 'center',
    gap: 6,
    padding: 10,
    borderRadius: 14,
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  title: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: ThemeFontSizes.Large,
    textAlign: 'center',
  },
  light: { color: MyColors.white },
});
