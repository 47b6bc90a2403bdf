import { StyleSheet } from 'react-native';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { TextButtonBase, type TextButtonProps } from '@/ui/TextButtonBase';

/** A row of the settings and of the account screen. */
export const MenuButton = ({ containerStyle, ...button }: TextButtonProps) => (
  <TextButtonBase titleStyle={styles.title} {...button} containerStyle={[styles.row, containerStyle]} />
);

const styles = StyleSheet.create({
  row: { borderWidth: 2, borderColor: MyColors.white, backgroundColor: MyColors.orange },
  title: { fontSize: ThemeFontSizes.Medium },
});
