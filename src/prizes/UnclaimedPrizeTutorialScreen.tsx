import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import { useEffect, useRef } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { UserPrize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { capitalizeEachWord, getNumberDigitsOnly, upperCase } from '@/domain/utils/text';
import { backButton } from '@/platform/backButton';
import { Bounce } from '@/ui/Bounce';
import { GreenButton } from '@/ui/Buttons';
import { HighlightShape } from '@/ui/HighlightShape';
import { MyText } from '@/ui/MyText';
import { usePlace } from '@/ui/usePlace';
import { PrizeCard } from './won/PrizeCard';
import { prizesPage } from './won/prizesPage';
import { RisingTrophy } from './won/RisingTrophy';

type Props = {
  roundInstantWinPrizes: readonly UserPrize[];
  onComplete: () => void;
};

/** Explains the first prize-draw ticket. */
export function UnclaimedPrizeTutorialScreen({ roundInstantWinPrizes: [prize], onComplete }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { top, bottom } = useSafeAreaInsets();
  const { height } = useWindowDimensions();
  const card = useRef<View>(null);
  const { within, place } = usePlace(card);
  useEffect(() => backButton.onPress(() => true), []);

  const name = prize?.prizeAwarded?.name ?? '';
  const isMany = Number(getNumberDigitsOnly(name)) > 1;
  const message =
    texts[isMany ? ServerTextKey.PRIZE_DRAW_TUTORIAL_PLURAL : ServerTextKey.PRIZE_DRAW_TUTORIAL_SINGULAR];
  // The shade also covers what the page keeps clear of, such as the phone's own status bar.
  const shade = [styles.shade, { top: -top, bottom: -bottom }];
  return (
    <View style={styles.page}>
      <MyText accessibilityRole="header" style={prizesPage.title}>
        {capitalizeEachWord(texts[ServerTextKey.YOU_WON])}
      </MyText>
      {/* A small phone needs the room for the explanation. */}
      <RisingTrophy size={Math.min(200, Math.max(80, height - top - bottom - 490))} />
      <View ref={card} style={styles.card}>
        {prize && <PrizeCard prize={prize} index={0} fromResultScreen customStyle={styles.lastCard} />}
      </View>
      {place ? (
        <View ref={within} style={shade}>
          <HighlightShape {...place} />
          <View style={[styles.explanation, { top: place.y + place.height }]}>
            <Bounce>
              <FontAwesome name="long-arrow-up" size={70} color={MyColors.white} />
            </Bounce>
            <MyText numberOfLines={3} adjustsFontSizeToFit style={styles.message}>
              {fillText(message, name)}
            </MyText>
          </View>
          <GreenButton
            title={upperCase(texts[ServerTextKey.NEXT])}
            containerStyle={[styles.next, { bottom: bottom + 40 }]}
            onPress={onComplete}
          />
        </View>
      ) : (
        <View ref={within} style={[shade, styles.dark]} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, paddingTop: 15 },
  card: { width: '100%', minHeight: '25%', justifyContent: 'center', paddingBottom: 12 },
  lastCard: { marginBottom: 0 },
  shade: { position: 'absolute', left: 0, right: 0 },
  dark: { backgroundColor: MyColors.black, opacity: 0.7 },
  explanation: {
    position: 'absolute',
    alignSelf: 'center',
    alignItems: 'center',
    width: '90%',
    paddingTop: 10,
  },
  message: {
    marginTop: 10,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: 18,
    textAlign: 'center',
  },
  next: { position: 'absolute', alignSelf: 'center', width: '90%' },
});
