/*
 * Draws the pressable bars that make up a list of friends. One private bar holds the layout, the
 * icon and the button role, and both kinds of row fill it with their own content: a plain title
 * for an action, or a decorated username for a player.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { memo, type ReactNode } from 'react';
import { StyleSheet, TouchableOpacity, View } from 'react-native';
import type { UserFriend } from '@/domain/records/social';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { looksOf } from '@/ui/looksOf';
import { MyText } from '@/ui/MyText';
import { UsernameDisplay } from '@/ui/UsernameDisplay';

type BarProps = {
  icon: 'chevron-right' | 'plus' | 'search';
  accessibilityLabel: string;
  onPress: () => void;
  children: ReactNode;
};

/**
 * The label is required because the children may be more than plain text. Screen readers and the
 * tests find a row by it.
 */
function Bar({ icon, accessibilityLabel, onPress, children }: BarProps) {
  return (
    <TouchableOpacity
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      style={styles.bar}
      onPress={onPress}
    >
      <View style={styles.content}>{children}</View>
      <FontAwesome name={icon} size={18} color={MyColors.white} />
    </TouchableOpacity>
  );
}

/** A row that does something for the whole list. */
export function ActionRow({ title, ...bar }: Pick<BarProps, 'icon' | 'onPress'> & { title: string }) {
  return (
    <Bar accessibilityLabel={title} {...bar}>
      <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
        {title}
      </MyText>
    </Bar>
  );
}

type RowProps = {
  friend: UserFriend;
  fontFamily: string;
  /**
   * The id may be missing, as it is passed on from the friend record unchecked.
   */
  onOpen: (playerId: string | null | undefined) => void;
};

/**
 * The memo only helps while friend, fontFamily and onOpen keep their identity. A list should
 * therefore pass a stable onOpen that takes the id, not a new arrow function for each row.
 */
export const FriendRow = memo(function FriendRow({ friend, fontFamily, onOpen }: RowProps) {
  const { badgeImageUrl, textEffectType } = looksOf(friend.friendUserDisplay);
  // Without a name the row is still drawn and can be pressed, but its label is empty.
  const username = friend.friendUsername ?? '';
  return (
    <Bar icon="chevron-right" accessibilityLabel={username} onPress={() => onOpen(friend.friendUserId)}>
      <UsernameDisplay
        username={username}
        badgeImageUrl={badgeImageUrl}
        textEffectType={textEffectType}
        fontSize={20}
        fontFamily={fontFamily}
        paddingRight={5}
      />
    </Bar>
  );
});

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 42,
    marginTop: 6,
    paddingHorizontal: 12,
    borderRadius: 10,
    backgroundColor: '#FFFFFF33',
  },
  content: { flex: 1 },
  title: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Medium },
});
