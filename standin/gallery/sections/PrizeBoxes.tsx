/*
 * Offers a button for each way the prize box modal can be opened, from a single prize to three
 * boxes in a row or no box at all. Builders produce the prizes and boxes, and a table pairs each
 * button's title with the data it passes. Pressing a button hands that data straight to the modal
 * stack, and nothing is kept here.
 */
import { StyleSheet, View } from 'react-native';
import { CourseTicketTypeLocal, PrizeTypeLocal } from '@/domain/LocalEnums';
import { ModalKeys } from '@/domain/NavScreenKeys';
import type { Prize, UserPrizeBox } from '@/domain/records/prize';
import { openModal } from '@/shell/modalStack';
import { BlueButton } from '@/ui/Buttons';

/**
 * The optional extras are spread last, so they can add fields such as relatedId and would also
 * replace any of the basic ones.
 */
const prize = (
  name: string,
  picture: string,
  amount: number,
  prizeType: PrizeTypeLocal,
  more?: Prize,
): Prize => ({
  name,
  amount,
  prizeType,
  imageUrl: `/pictures/prize/${picture}`,
  ...more,
});

const { Points, Currency, CourseTicket, Badge, Physical, GiftCard, PrizeDrawTicket } = PrizeTypeLocal;
/**
 * The id names the ticket as well: ticket('Harbour', 2) becomes "Harbour Play" with an amount of
 * 2. All of these are course tickets and share one picture.
 */
const ticket = (relatedId: string, amount: number) =>
  prize(`${relatedId} Play`, 'freeplay', amount, CourseTicket, {
    relatedId,
    relatedName: `${relatedId} Play`,
    courseTicketData: { courseTicketType: CourseTicketTypeLocal.Course },
  });

const points = prize('50 Points', 'points', 50, Points, { relatedName: 'Point' });
const tokens = prize('25 Tokens', 'tokens', 25, Currency, { relatedName: 'Token' });
/**
 * Twelve prizes covering every prize type taken from the enum above. Their order matters, since
 * one of the openings below picks a prize by its index.
 */
const many: Prize[] = [
  points,
  tokens,
  ticket('Meadow', 1),
  ticket('Harbour', 2),
  ticket('Neon', 2),
  prize('Eagle Badge', 'trophy-shield', 1, Badge, { relatedId: 'eagle' }),
  prize('Golf Cap', 'cap', 1, Physical, { relatedId: 'cap' }),
  prize('Classic Putter', 'putter', 1, Physical, { relatedId: 'putter' }),
  prize('Wireless Headphones', 'headphones', 1, Physical, { relatedId: 'headphones' }),
  prize('$10 Gift Card', 'giftcard', 1, GiftCard, { relatedId: '10' }),
  prize('$50 Gift Card', 'giftcard-gold', 1, GiftCard, { relatedId: '50' }),
  prize('Green Ticket', 'green-ticket', 3, PrizeDrawTicket, { relatedId: 'green' }),
];

/**
 * The box is marked as opened and its prizes are already settled. Leaving out the animation's
 * address gives a box with only a still image.
 */
const box = (id: string, awardedPrizes: Prize[], animationUrl?: string): UserPrizeBox => ({
  id,
  opened: true,
  prizeBox: { displayName: 'Golden Prize Box', imageUrl: '/pictures/prize/box', animationUrl },
  awardedPrizes,
});
const ANIMATION = '/animations/prize-box.json';

/**
 * Each entry is a title, the boxes and, optionally, prizes that come without a box. In the
 * three-box case, many[6] is the Golf Cap, counted from zero, and the empty object only stands in
 * should that index hold nothing. One entry names an animation file that is meant not to exist, to
 * show what the modal does then.
 */
const openings: [string, UserPrizeBox[], Prize[]?][] = [
  ['One prize', [box('1', [tokens], ANIMATION)]],
  ['Twelve prizes', [box('1', many, ANIMATION)]],
  [
    'Three boxes',
    [
      box('1', [ticket('Meadow', 1), points], ANIMATION),
      box('2', [points, tokens], ANIMATION),
      box('3', [tokens, many[6] ?? {}, points], ANIMATION),
    ],
  ],
  ['Without an animation', [box('1', [tokens, points])]],
  ['With an animation that is gone', [box('1', [tokens, points], '/animations/none.json')]],
  ['No box, two prizes', [], [points, tokens]],
];

/**
 * Entries without a third element get an empty prize list by default, so the modal receives an
 * array in both fields. The title is also the React key and so must be unique in the table.
 */
export function Boxes() {
  return (
    <View style={styles.column}>
      {openings.map(([title, prizeBoxes, prizes = []]) => (
        <BlueButton
          key={title}
          title={title}
          onPress={() => openModal(ModalKeys.PrizeBoxModal, { prizeBoxes, prizes })}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 10 },
});
