import { useAtomValue } from 'jotai';
import { type LayoutRectangle, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { upperCase } from '@/domain/utils/text';
import { GreenButton } from '@/ui/Buttons';
import { HighlightShape } from '@/ui/HighlightShape';
import { PointDown, tutorialStyles, Veil } from './parts';

const MARGIN = 6;

type Props = {
  modalPos: LayoutRectangle | undefined;
  /** Within the panel. */
  ticketPos: LayoutRectangle | undefined;
  increaseStepCount: () => void;
  loading: boolean;
};

/** Points at the number of tickets. */
export function PrizeDrawScreen3({ modalPos, ticketPos, increaseStepCount, loading }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  if (loading || !modalPos || !ticketPos) return <Veil opacity={0.7} />;

  const x = modalPos.x + ticketPos.x - MARGIN;
  const y = modalPos.y + ticketPos.y - MARGIN;
  const width = ticketPos.width / 2 + MARGIN;
  return (
    <View style={StyleSheet.absoluteFill}>
      <HighlightShape x={x} y={y} width={width} height={ticketPos.height + 2 * MARGIN} opacity={0.75} />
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
