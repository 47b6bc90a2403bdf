/*
 * Answers the app's calls about rounds: starting one, reading running and finished ones with their
 * prizes and replays, and handling the offer to continue. Reads go straight to backend.world,
 * while starting and queueing are left to backend.rounds and backend.matches. An offer lives in
 * world.continueOffers under its round id; request, accept and extend look it up through
 * openOffer, and accepting or deleting removes it.
 */
import type { Backend } from '../Backend';
import { record, text } from '../server/input';
import { found, Problem, type Routes } from '../server/router';

function openOffer({ world, clock }: Backend, roundId: string) {
  const offer = world.continueOffers[roundId];
  if (!offer?.continueOffer) throw new Problem(404, 'There is no offer for this round.');
  // The end is exclusive, so an offer that expires at exactly clock.now() is closed. A missing or
  // unreadable date parses to NaN, which is never greater than anything, and so counts as closed
  // too.
  const isOpen = Date.parse(offer.continueOffer.expiryDate ?? '') > clock.now();
  return { offer, continueOffer: offer.continueOffer, isOpen };
}

export const roundRoutes: Routes = {
  'POST /rounds/start': ({ backend, body, userId }) => {
    const { courseId, tournamentId } = record(body);
    const { id } = backend.rounds.start(userId, text(courseId), text(tournamentId));
    return { id };
  },
  'POST /rounds/join-priority-queue': ({ backend, body, userId }) => {
    // Here the whole body is the text, not a record with a field.
    backend.rounds.joinFastLane(userId, text(body));
    return {};
  },
  'GET /round-aggregates': ({ backend, query }) => {
    const round = backend.rounds.activeOf(query.get('userId') ?? '');
    if (!round) throw new Problem(404, 'There is no active round.');
    return round;
  },
  'GET /round-aggregates/:roundId': ({ backend, params: { roundId = '' } }) =>
    found(backend.world.rounds[roundId], 'round'),
  'GET /user-rounds/:userId/:roundId': ({ backend, params: { roundId = '' } }) => {
    const result = backend.world.roundResults[roundId];
    if (!result) throw new Problem(404, 'This round has no result.');
    return result;
  },
  'GET /user-prizes/v2/instant-win': ({ backend, query, userId }) =>
    Object.values(backend.world.userPrizes).filter(
      (prize) => prize.userId === userId && prize.roundId === query.get('roundId'),
    ),
  'GET /user-video-replays/user/:userId/round/:roundId': ({ backend, params }) =>
    Object.values(backend.world.replays).filter(
      (replay) => replay.userId === params.userId && replay.roundId === params.roundId,
    ),

  'GET /round-continues/request/:roundId': ({ backend, params: { roundId = '' } }) => {
    const { offer, isOpen } = openOffer(backend, roundId);
    if (!isOpen) throw new Problem(404, 'The offer has ended.');
    return offer;
  },
  'POST /round-continues/accept/:roundId': ({ backend, params: { roundId = '' }, userId }) => {
    const { continueOffer, isOpen } = openOffer(backend, roundId);
    const errorCode = 'RoundContinueService-AcceptRoundContinueOffer-E04';
    if (!isOpen) throw new Problem(400, 'The offer has ended.', errorCode);
    const { round, tournamentId, matchId } = backend.world.rounds[roundId] ?? {};
    // A round that belongs to a match goes on through that match, and the answer carries no id.
    // Otherwise a new round starts on the same course and tournament.
    if (matchId) {
      backend.matches.startNext(
        userId,
        matchId,
        continueOffer.offerPricingDTO?.currencyAmountToBeConsumed ?? 0,
      );
      // Deleted only after the start has returned, so a start that throws leaves the offer in
      // place.
      delete backend.world.continueOffers[roundId];
      return {};
    }
    const { id } = backend.rounds.start(
      userId,
      round?.courseId ?? '',
      tournamentId ?? '',
      continueOffer.offerPricingDTO,
    );
    delete backend.world.continueOffers[roundId];
    return { id };
  },
  'POST /round-continues/extend': ({ backend, body }) => {
    const { continueOffer } = openOffer(backend, text(record(body).roundId));
    // Writes into the stored offer itself, so a later request or accept reads the new date.
    continueOffer.expiryDate = backend.clock.iso(120_000);
    return {};
  },
  'DELETE /round-continues/:roundId': ({ backend, params: { roundId = '' } }) => {
    delete backend.world.continueOffers[roundId];
  },
};
