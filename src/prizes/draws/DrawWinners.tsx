/*
 * Lists the winners of a draw, each of whom can be tapped to choose their profile, and shows a
 * picture below. The number of winners decides the layout: one stands alone in the middle, up to
 * four share two columns, and more make the list higher and scrollable. Beyond four, the picture
 * gives way to the list unless the draw has a picture of its own winner.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { Image } from 'expo-image';
import { useAtomValue } from 'jotai';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { PrizeDrawUserViewAggregate } from '@/domain/records/prize';
import type { UserDisplay } from '@/domain/records/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { LightRays } from '@/ui/LightRays';
import { MyText } from '@/ui/MyText';
import { WinnerName } from './WinnerName';
import { winnersOf } from './winnersOf';

/**
 * Two rows of two. Beyond this number the list may scroll and a mere prize picture is dropped, so
 * both conditions have to use the same limit.
 */
const MOST_BESIDE_PICTURE = 4;
/** Room for the name of an only winner, who stands in the middle. */
const ALONE_WIDTH = 160;

/** Up to two rows are seen whole; more scroll. */
const listHeight = (count: number) => (count <= 2 ? 40 : count <= 4 ? 80 : 150);

/**
 * `chooseProfile` gets the winner who was tapped; what opens then is up to the parent.
 */
type Props = { draw: PrizeDrawUserViewAggregate; chooseProfile: (winner: UserDisplay) => void };

export function DrawWinners({ draw, chooseProfile }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const winners = winnersOf(draw);
  // No winner at all counts as single, too: the heading is in the singular and the list below it
  // stays empty.
  const isSingle = winners.length <= 1;
  // The winner's picture comes first, then that of the first prize, then one that ships with the
  // app. Empty strings are passed over like missing addresses, because `||` is used and not `??`.
  const picture = draw.winnerPictureUrl || draw.prizes?.[0]?.imageUrl || require('../../assets/thumbsup.png');
  return (
    <View style={styles.column}>
      <MyText accessibilityRole="header" style={styles.title}>
        {isSingle
          ? `${capitalizeEachWord(texts[ServerTextKey.PRIZE_DRAW_WINNER])}:`
          : capitalizeEachWord(texts[ServerTextKey.PRIZE_DRAW_WINNERS])}
      </MyText>
      <ScrollView
        nestedScrollEnabled
        scrollEnabled={winners.length > MOST_BESIDE_PICTURE}
        style={[styles.list, { height: listHeight(winners.length) }]}
        contentContainerStyle={styles.winners}
      >
        {winners.map((winner, rank) => (
          <Pressable
            // biome-ignore lint/suspicious/noArrayIndexKey: one player may have won twice
            key={rank}
            accessibilityRole="button"
            style={({ pressed }) => [styles.winner, isSingle && styles.single, pressed && styles.pressed]}
            onPress={() => chooseProfile(winner)}
          >
            <FontAwesome name="trophy" size={20} color={MyColors.yellow} aria-hidden />
            <View style={!isSingle && styles.name}>
              <WinnerName
                winner={winner}
                isSnug={isSingle}
                width={isSingle ? ALONE_WIDTH : '100%'}
                fontFamily={MY_FONT_FAMILY_BOLD}
                fontSize={18}
                height={30}
                paddingRight={4}
              />
            </View>
          </Pressable>
        ))}
      </ScrollView>
      {(!!draw.winnerPictureUrl || winners.length <= MOST_BESIDE_PICTURE) && (
        <View style={styles.picture}>
          <LightRays size={170} style={styles.rays} />
          <Image source={picture} contentFit="contain" style={styles.prize} />
        </View>
      )}
    </View>
  );
}

/**
 * The row height of 40 is what `listHeight` counts with: two winners fill one row of 40, three or
 * four fill two rows of 80. The 150 for more holds three rows and three quarters of a fourth, so
 * eight winners, who need 160, have to scroll. `single` follows `winner` in the style list, so its
 * full width replaces the 50%. The picture's box is as large as the rays' size of 170, with the
 * 130 of the prize centred in it.
 */
const styles = StyleSheet.create({
  column: { alignItems: 'center', gap: 8, marginTop: 14 },
  title: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Large },
  list: { width: '100%', flexGrow: 0 },
  winners: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  winner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    width: '50%',
    height: 40,
    paddingHorizontal: 6,
  },
  single: { width: '100%', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  name: { flex: 1 },
  picture: { width: 170, height: 170, alignItems: 'center', justifyContent: 'center' },
  rays: { opacity: 0.5 },
  prize: { width: 130, height: 130 },
});
