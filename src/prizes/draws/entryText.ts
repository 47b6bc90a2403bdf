import type { ServerTextDict } from '@/domain/defaultServerText';
import type { PrizeDrawDisplayDTO } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { capitalizeEachWord } from '@/domain/utils/text';

/** What an entry takes, where the backend says it. */
export const entryText = (
  texts: ServerTextDict,
  { ticketDisplayString }: Pick<PrizeDrawDisplayDTO, 'ticketDisplayString'>,
) =>
  ticketDisplayString
    ? fillText(texts[ServerTextKey.ENTRY_X], ticketDisplayString)
    : `${capitalizeEachWord(texts[ServerTextKey.ENTER_NOW])}!`;
