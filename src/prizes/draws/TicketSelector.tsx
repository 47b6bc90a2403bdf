import { Image } from 'expo-image';
import { Pressable, ScrollView, StyleSheet } from 'react-native';
import type { UserPrizeDrawTicket } from '@/domain/records/prize';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type OnSelect = (prizeDrawTicketId: string) => void;

type Props = {
  tickets: readonly UserPrizeDrawTicket[];
  selectedTicketId: string | undefined;
  onSelect: OnSelect;
};

/** The kinds of ticket to enter with. */
export const TicketSelector = ({ tickets, selectedTicketId, onSelect }: Props) => (
  <ScrollView
    horizontal
    accessibilityRole="radiogroup"
    showsHorizontalScrollIndicator={false}
    keyboardShouldPersistTaps="handled"
    style={styles.strip}
    contentContainerStyle={styles.row}
  >
    {tickets.map((ticket) => (
      <TicketBubble
        key={ticket.id}
        ticket={ticket}
        selected={ticket.prizeDrawTicketId === selectedTicketId}
        onSelect={onSelect}
      />
    ))}
  </ScrollView>
);

type BubbleProps = { ticket: UserPrizeDrawTicket; selected: boolean; onSelect: OnSelect };

export function TicketBubble({ ticket, selected, onSelect }: BubbleProps) {
  const { name, imageUrl } = ticket.prizeDrawTicket ?? {};
  return (
    <Pressable
      accessibilityRole="radio"
      aria-checked={selected}
      disabled={selected}
      style={[styles.bubble, selected && styles.selected]}
      onPress={() => onSelect(ticket.prizeDrawTicketId ?? '')}
    >
      {!!imageUrl && <Image source={imageUrl} contentFit="contain" aria-hidden style={styles.picture} />}
      <MyText style={styles.name}>{name}</MyText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  row: { gap: 8 },
  bubble: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 34,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 17,
    borderColor: MyColors.white,
    backgroundColor: 'rgba(0, 0, 0, 0.15)',
  },
  selected: { borderColor: MyColors.green, backgroundColor: MyColors.green },
  picture: { width: 20, height: 20 },
  name: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Tiny },
});
