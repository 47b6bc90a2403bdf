import { StyleSheet, View } from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { GameButton } from '@/ui/GameButton';
import { MyText } from '@/ui/MyText';

export const CHOSEN = '#3ae83a';

type Props = {
  title: string;
  isChosen: boolean;
  disabled?: boolean;
  /** A red dot with this number. */
  count?: number;
  onPress: () => void;
};

/** One of a row of buttons that exclude each other. */
export function ChoiceButton({ title, isChosen, disabled, count = 0, onPress }: Props) {
  return (
    <View style={styles.cell}>
      <GameButton
        accessibilityLabel={count ? `${title}, ${count}` : title}
        disableSound
        disabled={disabled}
        colorPrimary={MyColors.green}
        colorShadow={MyColors.greenPressed}
        colorBackdrop={isChosen ? CHOSEN : undefined}
        style={styles.button}
        onPress={onPress}
      >
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
          {title}
        </MyText>
      </GameButton>
      {count > 0 && (
        <View style={styles.dot}>
          <MyText maxScale={1} style={styles.count}>
            {count}
          </MyText>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  cell: { flex: 1 },
  button: { height: 58, margin: 0 },
  title: {
    paddingHorizontal: 6,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'center',
  },
  dot: {
    position: 'absolute',
    top: 2,
    right: -4,
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 22,
    height: 22,
    paddingHorizontal: 4,
    borderRadius: 11,
    backgroundColor: MyColors.redIndicator,
    pointerEvents: 'none',
  },
  count: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: 13 },
});
