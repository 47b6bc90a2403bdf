import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import { StyleSheet, TouchableOpacity } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = { hidden: number; isShown: boolean; onToggle: () => void };

/** Shows and hides what a list holds beyond its first rows. */
export function RestOfList({ hidden, isShown, onToggle }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  if (hidden <= 0) return null;
  return (
    <TouchableOpacity accessibilityRole="button" style={styles.row} onPress={onToggle}>
      <MyText style={styles.text}>
        {isShown
          ? texts[ServerTextKey.MULTIPLAYER_OPTIONS_VIEW_LESS]
          : fillText(texts[ServerTextKey.MULTIPLAYER_OPTIONS_VIEW_X_MORE], hidden)}
      </MyText>
      <FontAwesome
        name={isShown ? 'chevron-up' : 'chevron-down'}
        size={14}
        color={MyColors.white}
        aria-hidden
      />
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, height: 44 },
  text: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Medium },
});
