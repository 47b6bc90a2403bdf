import { useAtomValue } from 'jotai';
import { type LayoutRectangle, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { ShineButton } from '@/ui/ShineButton';
import { PointDown, Veil } from './parts';

const MARGIN = 5;

type Props = {
  modalPos: LayoutRectangle | undefined;
  /** Within the panel. */
  ticketPos: LayoutRectangle | undefined;
  /** Within the ticket block. */
  enterPos: LayoutRectangle | undefined;
  redeemTickets: () => void;
  loading: boolean;
};

/** Lays a button of its own over the dialog's. */
export function PrizeDrawScreen4({ modalPos, ticketPos, enterPos, redeemTickets, loading }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  if (loading || !modalPos || !ticketPos || !enterPos) return <Veil opacity={0.7} />;

  const half = enterPos.width / 2;
  const x = modalPos.x + ticketPos.x + enterPos.x + half;
  const y = modalPos.y + ticketPos.y + enterPos.y;
  return (
    <View style={StyleSheet.absoluteFill}>
      <Veil opacity={0.7} />
      <PointDown
        text={texts[ServerTextKey.CLICK_ENTER_TICKETS_TUTORIAL_TXT]}
        lines={3}
        x={x + half / 2}
        y={y - 20}
      />
      <View
        style={[
          styles.pad,
          { left: x, top: y - MARGIN, width: half + MARGIN, height: enterPos.height + 2 * MARGIN },
        ]}
      >
        <ShineButton
          title={upperCase(texts[ServerTextKey.ENTER])}
          containerStyle={styles.button}
          onPress={redeemTickets}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  pad: { position: 'absolute', padding: MARGIN, borderRadius: 14, backgroundColor: MyColors.white },
  button: { height: '100%' },
});
