import { useAtomValue } from 'jotai';
import type { RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { upperCase } from '@/domain/utils/text';
import { GreenButton } from '@/ui/Buttons';
import { HighlightShape } from '@/ui/HighlightShape';
import { usePlace } from '@/ui/usePlace';
import { PointDown, tutorialStyles, Veil } from './parts';

const MARGIN = 6;

type Props = {
  /** Tickets and amount, with the button to enter beside them. */
  choice: RefObject<View | null>;
  increaseStepCount: () => void;
  loading: boolean;
};

/** Points at the number of tickets. */
export function PrizeDrawScreen3({ choice, increaseStepCount, loading }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { within, place } = usePlace(choice);
  if (loading || !place) return <Veil ref={within} opacity={0.7} />;

  const x = place.x - MARGIN;
  const y = place.y - MARGIN;
  const width = place.width / 2 + MARGIN;
  return (
    <View ref={within} style={StyleSheet.absoluteFill}>
      <HighlightShape x={x} y={y} width={width} height={place.height + 2 * MARGIN} opacity={0.75} />
      <PointDown
        text={texts[ServerTextKey.SELECT_AMOUNT_TICKETS_TUTORIAL_TXT]}
        lines={3}
        x={x + width / 2}
        y={y - 10}
      />
      <GreenButton
        title={upperCase(texts[ServerTextKey.NEXT])}
        containerStyle={tutorialStyles.button}
        onPress={increaseStepCount}
      />
    </View>
  );
}
