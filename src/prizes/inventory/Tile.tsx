import { Image } from 'expo-image';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { MultiFormatTimer } from '@/ui/MultiFormatTimer';
import { MyText } from '@/ui/MyText';

/** A titled panel of tiles, three to a row. */
export function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.section}>
      <MyText accessibilityRole="header" style={styles.title}>
        {upperCase(title)}
      </MyText>
      <View style={styles.panel}>{children}</View>
    </View>
  );
}

export const Tiles = ({ children }: { children: ReactNode }) => <View style={styles.tiles}>{children}</View>;

type TileProps = {
  imageUrl?: string | null;
  /** How many of it there are. */
  count?: number;
  name?: string | null;
  nameLines?: 1 | 2;
  expiryDate?: string | null;
  /** Seconds that the backend may take to notice the end. */
  delayOnExpiry?: number;
  onExpire?: () => void;
  disabled?: boolean;
  /** Moves the picture. */
  wrapPicture?: (picture: ReactNode) => ReactNode;
  onPress: () => void;
};

export function Tile({
  imageUrl,
  count,
  name,
  nameLines = 1,
  expiryDate,
  delayOnExpiry,
  onExpire,
  disabled,
  wrapPicture = (picture) => picture,
  onPress,
}: TileProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{ disabled: !!disabled }}
      disabled={disabled}
      style={({ pressed }) => [styles.tile, (pressed || disabled) && styles.faded]}
      onPress={onPress}
    >
      {wrapPicture(<Image source={imageUrl} contentFit="contain" style={styles.picture} />)}
      {count !== undefined && <MyText style={styles.text}>{count}</MyText>}
      <MyText numberOfLines={nameLines} adjustsFontSizeToFit={nameLines === 1} style={styles.text}>
        {name}
      </MyText>
      {!!expiryDate && (
        <View style={styles.pill}>
          <MultiFormatTimer
            date={expiryDate}
            delayOnFinish={delayOnExpiry}
            style={styles.text}
            onFinish={onExpire}
          />
        </View>
      )}
    </Pressable>
  );
}

const centred = { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, textAlign: 'center' } as const;
const styles = StyleSheet.create({
  section: { marginTop: 18 },
  title: { ...centred, marginBottom: 8, fontSize: ThemeFontSizes.Large },
  panel: { paddingVertical: 12, borderRadius: 14, backgroundColor: MyColors.green },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 16 },
  tile: {
    flexGrow: 1,
    flexBasis: '33%',
    maxWidth: '100%',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 6,
  },
  faded: { opacity: 0.6 },
  picture: { width: 65, height: 65 },
  text: { ...centred, maxWidth: '100%', fontSize: 13 },
  pill: {
    maxWidth: '100%',
    paddingVertical: 3,
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: 'rgba(0, 0, 0, 0.45)',
  },
});
