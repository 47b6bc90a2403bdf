/*
 * Picks the title and the message shown after a claim, by three questions: is it more than one
 * prize, does any of them come by mail or email, and are all of them tickets. A sentence about
 * badges is added at the end whatever the message was.
 */
import type { ServerTextDict } from '@/domain/defaultServerText';
import { PrizeFulfillmentTypeLocal, PrizeTypeLocal } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { capitalizeEachWord } from '@/domain/utils/text';
import type { ShownPrize } from './captions';

/**
 * Typed as unknown so that `includes` also takes a prize's missing fulfillment type.
 */
const deliveries: readonly unknown[] = [PrizeFulfillmentTypeLocal.Mail, PrizeFulfillmentTypeLocal.Email];

/** What the player reads after claiming these prizes. */
export function claimedSummary(texts: ServerTextDict, prizes: readonly ShownPrize[]) {
  const isMany = prizes.length > 1;
  const isDelivered = prizes.some(({ prizeAwarded }) => deliveries.includes(prizeAwarded?.fulfillmentType));
  const holds = (type: number) => (prize: ShownPrize) => prize.prizeAwarded?.prizeType === type;
  // `every` is true for an empty list, so the length is checked first.
  const areTickets = prizes.length > 0 && prizes.every(holds(PrizeTypeLocal.PrizeDrawTicket));
  // False for several prizes and undefined for one without a name; either way the sentence with a
  // name is skipped.
  const onlyName = !isMany && prizes[0]?.prizeAwarded?.name;

  const titles = areTickets
    ? [ServerTextKey.TICKET_EARNED, ServerTextKey.TICKETS_EARNED]
    : [ServerTextKey.PRIZE_CLAIMED, ServerTextKey.PRIZES_CLAIMED];
  // Delivery goes before tickets: two tickets of which one is mailed get the text about the team's
  // contact, though the title still speaks of tickets.
  const message = () => {
    if (onlyName && isDelivered) return fillText(texts[ServerTextKey.CONGRATS_PRIZE_TEAM_CONTACT], onlyName);
    if (isMany && isDelivered) return texts[ServerTextKey.CONGRATS_TEAM_CONTACT];
    if (areTickets) return texts[ServerTextKey.CONGRATS_PRIZE_TICKETS_WIN];
    return texts[isMany ? ServerTextKey.PRIZE_APPLIED_PLURAL : ServerTextKey.PRIZE_APPLIED_SINGULAR];
  };
  const badges = prizes.some(holds(PrizeTypeLocal.Badge)) ? ` ${texts[ServerTextKey.GO_TO_BADGES]}` : '';
  // `isMany` as a number is the index: 0 takes the singular title, 1 the plural.
  return {
    title: capitalizeEachWord(texts[titles[Number(isMany)] ?? ServerTextKey.PRIZE_CLAIMED]),
    message: message() + badges,
  };
}
