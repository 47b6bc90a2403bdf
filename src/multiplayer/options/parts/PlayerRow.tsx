import type { ReactNode } from 'react';
import { StyleSheet, TouchableOpacity, View } from 'react-native';
import type { UserDisplay } from '@/domain/records/user';
import { MY_FONT_FAMILY_BOLD } from '@/domain/Theme';
import { looksOf } from '@/ui/looksOf';
import { UsernameDisplay } from '@/ui/UsernameDisplay';
import { CHOSEN } from './ChoiceButton';

type Props = {
  username?: string | null;
  display?: UserDisplay | null;
  isSelected: boolean;
  onPress?: () => void;
  /** Buttons at the row's end. */
  children?: ReactNode;
};

/** A player to choose; the chosen one has a green border. */
export function PlayerRow({ username, display, isSelected, onPress, children }: Props) {
  const { badgeImageUrl, textEffectType } = looksOf(display);
  const name = username ?? '';
  const content = (
    <>
      <View style={styles.name}>
        <UsernameDisplay
          username={name}
          badgeImageUrl={badgeImageUrl}
          textEffectType={textEffectType}
          fontSize={20}
          fontFamily={MY_FONT_FAMILY_BOLD}
          paddingRight={5}
        />
      </View>
      {children}
    </>
  );
  const style = [styles.row, isSelected && styles.selected];
  if (!onPress) return <View style={style}>{content}</View>;
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={name}
      accessibilityState={{ selected: isSelected }}
      style={style}
      onPress={onPress}
    >
      {content}
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 46,
    marginTop: 6,
    paddingHorizontal: 10,
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: 10,
    backgroundColor: '#FFFFFF33',
  },
  selected: { borderColor: CHOSEN, backgroundColor: '#0D870066' },
  name: { flex: 1, minHeight: 30 },
});
