import { useAtomValue } from 'jotai';
import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { UserPrizeDrawTicket } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord, upperCase } from '@/domain/utils/text';
import { TextButton } from '@/ui/Buttons';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { ShineButton } from '@/ui/ShineButton';
import { TapGuard } from '@/ui/TapGuard';
import type { Load } from '@/ui/useLoad';
import { NumericTickerInput } from './NumericTickerInput';
import { TicketSelector } from './TicketSelector';

type Props = {
  tickets: readonly UserPrizeDrawTicket[];
  ticket: UserPrizeDrawTicket | undefined;
  /** Whether the tickets are as the backend says now. */
  news: Load<unknown>;
  onSelect: (prizeDrawTicketId: string) => void;
  amount: number;
  /** How many more the draw takes from this player; none without a limit. */
  allowance: number | undefined;
  onChangeAmount: (amount: number) => void;
  onEnter: () => void;
  /** Tickets and amount, with the button to enter beside them. */
  choice: Ref<View>;
  enterButton: Ref<View>;
};

/** Which tickets to spend, and how many. */
export function TicketEntry({
  tickets,
  ticket,
  news,
  onSelect,
  amount,
  allowance,
  onChangeAmount,
  onEnter,
  choice,
  enterButton,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const isFull = allowance !== undefined && allowance <= 0;
  const isDisabled = !ticket || isFull;
  const held = ticket?.quantity ?? 0;
  const kind = ticket?.prizeDrawTicket?.name;
  const color = isDisabled ? MyColors.gray : MyColors.green;
  return (
    <View style={styles.block}>
      <View ref={choice} style={styles.choice}>
        <MyText style={styles.title}>{capitalizeEachWord(texts[ServerTextKey.ELIGIBLE_TICKETS])}:</MyText>
        {ticket ? (
          <TicketSelector
            tickets={tickets}
            selectedTicketId={ticket.prizeDrawTicketId ?? undefined}
            onSelect={onSelect}
          />
        ) : (
          <NoTicket news={news} />
        )}
        <TapGuard style={styles.row}>
          <View style={styles.half}>
            <NumericTickerInput
              min={1}
              max={ticket && Math.min(held, allowance ?? held)}
              initial={amount}
              disabled={isDisabled}
              style={{ backgroundColor: color }}
              onChangeCount={onChangeAmount}
            />
          </View>
          <View ref={enterButton} style={styles.half}>
            <ShineButton
              title={upperCase(texts[ServerTextKey.ENTER])}
              disabled={isDisabled}
              backgroundColor={color}
              startPos={-120}
              endPos={120}
              shineHeight={50}
              containerStyle={styles.enter}
              onPress={onEnter}
            />
          </View>
        </TapGuard>
      </View>
      {held > 0 && held >= amount && !!kind && !isFull && (
        <MyText style={styles.text}>
          {fillText(texts[ServerTextKey.TICKETS_REMAINING_TXT], held - amount, kind)}
        </MyText>
      )}
    </View>
  );
}

/** Nobody is sent to earn tickets before it is certain that there are none. */
function NoTicket({ news }: Pick<Props, 'news'>) {
  const texts = useAtomValue(serverTextDictAtom);
  if (news.status === 'loading') return <MySpinner size="small" color={MyColors.white} />;
  if (news.status === 'ready')
    return <MyText style={styles.text}>{texts[ServerTextKey.EARN_ELIGIBLE_TICKETS]}</MyText>;
  return (
    <View accessibilityRole="alert">
      <MyText style={styles.text}>{texts[ServerTextKey.ERROR_FETCHING_INVENTORY]}</MyText>
      <TextButton title={texts[ServerTextKey.TRY_AGAIN]} onPress={news.reload} />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: 8, marginTop: 12 },
  choice: { gap: 8 },
  title: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Small },
  text: { color: MyColors.white, fontSize: ThemeFontSizes.Tiny, textAlign: 'center' },
  row: { flexDirection: 'row', gap: 10 },
  half: { flex: 1 },
  enter: { height: 44 },
});
