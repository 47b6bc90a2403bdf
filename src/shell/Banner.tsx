import FontAwesome from '@expo/vector-icons/FontAwesome';
import type { ComponentProps } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { openLink } from '@/domain/utils/links';
import { MyText } from '@/ui/MyText';

type Glyph = ComponentProps<typeof FontAwesome>['name'];
const isGlyph = (name: string): name is Glyph => name in FontAwesome.glyphMap;

type Props = {
  message?: string | null;
  bgColor?: string | null;
  /** A glyph's name; the backend sends them, too. */
  icon?: string | null;
  link?: string | null;
};

/** A line of news across the screen. */
export function Banner({ message, bgColor, icon, link }: Props) {
  return (
    <Pressable
      accessibilityRole={link ? 'link' : undefined}
      style={[styles.banner, { backgroundColor: bgColor || '#5ABEDC' }]}
      onPress={link ? () => openLink(link) : undefined}
    >
      <FontAwesome
        name={icon && isGlyph(icon) ? icon : 'info-circle'}
        size={20}
        color={MyColors.white}
        aria-hidden
      />
      <MyText style={styles.message}>{message}</MyText>
      {!!link && (
        <FontAwesome name="chevron-right" size={16} color={MyColors.white} style={styles.arrow} aria-hidden />
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    width: '100%',
    paddingVertical: 8,
    paddingHorizontal: 12,
  },
  message: {
    flex: 1,
    marginLeft: 8,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Small,
  },
  arrow: { marginLeft: 3 },
});
