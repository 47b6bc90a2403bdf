import { useAtomValue } from 'jotai';
import type { RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { ShineButton } from '@/ui/ShineButton';
import { usePlace } from '@/ui/usePlace';
import { PointDown, Veil } from './parts';

const MARGIN = 5;

type Props = {
  enterButton: RefObject<View | null>;
  redeemTickets: () => void;
  loading: boolean;
};

/** Lays a button of its own over the dialog's. */
export function PrizeDrawScreen4({ enterButton, redeemTickets, loading }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { within, place } = usePlace(enterButton);
  if (loading || !place) return <Veil ref={within} opacity={0.7} />;

  const { x, y, width, height } = place;
  return (
    <View ref={within} style={StyleSheet.absoluteFill}>
      <Veil opacity={0.7} />
      <PointDown
        text={texts[ServerTextKey.CLICK_ENTER_TICKETS_TUTORIAL_TXT]}
        lines={3}
        x={x + width / 2}
        y={y - 20}
      />
      <View
        style={[
          styles.pad,
          { left: x - MARGIN, top: y - MARGIN, width: width + 2 * MARGIN, height: height + 2 * MARGIN },
        ]}
      >
        <ShineButton
          title={upperCase(texts[ServerTextKey.ENTER])}
          startPos={-120}
          endPos={120}
          shineHeight={50}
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
