import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { userTokensAtom } from '@/domain/atoms/user';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import { Pager } from '@/platform/Pager';
import { openModal, openModalsAtom } from '@/shell/modalStack';
import {
  finish,
  firstTicket,
  here,
  home,
  live,
  patience,
  press,
  readAboutTicket,
  root,
  sent,
  startEachTestAfresh,
  turnToLastPage,
} from '../../../test/finishedRound';
import { takesTaps } from '../../../test/takesTaps';
import { until } from '../../../test/until';

startEachTestAfresh();

const offer = () => screen.queryByRole('button', { name: 'PLAY AGAIN' });
const playAgain = () => press('PLAY AGAIN');
const accepts = () => sent('POST', '/round-continues/accept');
const refusals = () => sent('DELETE', '/round-continues');
const reachGame = () => waitFor(() => expect(here()?.name).toBe('GameScreenV3'), patience);
const givenBack = () => waitFor(() => expect(refusals()).toHaveLength(1), patience);
/** The robot says nothing by itself, so that only pushed messages and answers count. */
const silenceRobots = () => {
  for (const robot of Object.values(live.backend.world.robots)) live.backend.rounds.setAuto(robot.id, false);
};
const runningRound = () => live.backend.rounds.activeOf(live.userId);

describe('the offer to play on', () => {
  test('is paid for once, however often it is pressed, and the game opens with the new round', async () => {
    await finish();
    const tokens = appStore.get(userTokensAtom);
    const button = await takesTaps(() => screen.getByRole('button', { name: 'PLAY AGAIN' }));
    fireEvent.press(button);
    fireEvent.press(button);
    await reachGame();
    expect(here()?.params).toMatchObject({
      isResumingRound: false,
      courses: [{ displayName: 'Bonsai Garden' }],
    });
    expect(accepts()).toHaveLength(1);
    expect(refusals()).toHaveLength(0);
    expect(root.isInGame).toBe(true);
    await waitFor(() => expect(appStore.get(userTokensAtom)).toBe(tokens - 4), patience);
  });

  test('counts down to its own end, though the results that it lies over come minutes later', async () => {
    const { rules, clock } = live.backend;
    const continueOffer = { expiryDate: clock.iso(600_000), offerPricingDTO: {} };
    const body = { continueOffer, defaultDisplayTime: 590 };
    rules.add({ method: 'GET', path: '^/round-continues', body });
    rules.add({ id: 'late', method: 'GET', path: '^/user-rounds', hold: true });
    await finish();
    await waitFor(() => expect(sent('GET', '/round-continues')[0]).toMatchObject({ status: 200 }), patience);
    const { now } = Date;
    jest.spyOn(Date, 'now').mockImplementation(() => now() + 300_000);
    rules.release('late');
    await screen.findByText(/^0[0-4]:\d\d$/, {}, patience);
  });

  test('behind others in the queue the player waits in the live view', async () => {
    await finish({ course: 'Lighthouse Cove' });
    await playAgain();
    expect(await home()).toMatchObject({
      screen: 'WatchLiveScreen',
      params: { isInGame: true, roundAggregate: { holeQueue: { estimatedQueuePosition: 4 } } },
    });
  });

  test('a panel that is leaving comes back for the player who wants it after all', async () => {
    silenceRobots();
    await finish();
    await takesTaps(() => screen.getByRole('button', { name: 'PLAY AGAIN' }));
    await press('Close');
    await playAgain();
    await until(runningRound, 'the round is paid for');
    // Past the moment at which the closed panel would have refused the offer.
    await new Promise((done) => setTimeout(done, 1200));
    expect(refusals()).toHaveLength(0);
    live.push('connection', 'BroadcastPlayerQueuedForFirstHole', runningRound());
    await reachGame();
  });

  test.each([
    ['a resumed round', () => live.push('connection', 'BroadcastResumeRound', runningRound())],
    ['a new round', () => live.push('connection', 'BroadcastPlayerQueuedForFirstHole', runningRound())],
    ['a round whose announcement was lost with the connection', () => live.backend.hubs.connection.drop()],
  ])('%s counts before the late answer does; the late failure does not', async (_what, announce) => {
    silenceRobots();
    const path = '^/round-continues/accept';
    live.backend.rules.add({ id: 'late', method: 'POST', path, status: 500, keepEffect: true, hold: true });
    await finish();
    await playAgain();
    await until(runningRound, 'the round is paid for');
    announce();
    await reachGame();
    live.backend.rules.release('late');
    await new Promise((done) => setTimeout(done, 300));
    expect(here()?.name).toBe('GameScreenV3');
    expect(refusals()).toHaveLength(0);
    expect(root.isInGame).toBe(true);
  });

  test('an acceptance whose answer is lost leads to the round that runs', async () => {
    silenceRobots();
    live.backend.rules.add({
      method: 'POST',
      path: '^/round-continues/accept',
      status: 502,
      keepEffect: true,
    });
    // The same bad network swallows the first questions for the round, too.
    live.backend.rules.add({ method: 'GET', path: '^/round-aggregates', abort: true, times: 1 });
    live.backend.rules.add({ method: 'GET', path: '^/round-aggregates', status: 503, times: 1 });
    await finish();
    await playAgain();
    await reachGame();
    expect(here()?.params).toMatchObject({
      isResumingRound: true,
      roundAggregate: { id: runningRound()?.id },
    });
    expect(refusals()).toHaveLength(0);
  });

  test('that fails after the player turned to a page without it leaves the way home open', async () => {
    const late = { id: 'late', method: 'POST', path: '^/round-continues/accept', status: 400, hold: true };
    live.backend.rules.add(late);
    await finish({ player: { completedTutorials: [] }, prizes: [firstTicket] });
    await playAgain();
    await waitFor(() => expect(accepts()).toHaveLength(1), patience);
    act(() => screen.UNSAFE_getByType(Pager).props.onPageSelected(1)); // a swipe
    live.backend.rules.release('late');
    await press('Done');
    await readAboutTicket();
    expect(await home()).toMatchObject({ screen: 'WinScreen' });
  });

  test('one that has ended says so, lets go of the hubs and leaves', async () => {
    await finish();
    await screen.findByRole('button', { name: 'PLAY AGAIN' }, patience);
    live.backend.clock.offsetMs = 3_600_000;
    await playAgain();
    await screen.findByText('The offer has expired, please try again next time.', {}, patience);
    await waitFor(() => expect(live.backend.hubs.hole.clients.size).toBe(0), patience);
    await givenBack();
    expect(offer()).toBeNull();
    await screen.findByRole('button', { name: 'Continue' }, patience);
  });

  test('tokens can be bought on the way: a closed sheet brings the offer back, a purchase accepts it', async () => {
    await finish({ tokens: 1 });
    await playAgain();
    await screen.findAllByRole('button', { name: /TOKENS,/ }, patience);
    fireEvent.press(await takesTaps(screen.getByLabelText('Close')));
    await playAgain();
    await screen.findAllByRole('button', { name: /TOKENS,/ }, patience);
    fireEvent.press(
      await takesTaps(() => screen.getAllByRole('button', { name: /TOKENS,/ })[0] ?? screen.root),
    );
    await reachGame();
    expect(sent('POST', '/round-continues/extend')).toHaveLength(1);
    expect(accepts()).toHaveLength(1);
    expect(refusals()).toHaveLength(0);
  });

  test('one that cannot be held for a purchase is lost before anything is sold', async () => {
    live.backend.rules.add({ method: 'POST', path: '^/round-continues/extend', status: 400 });
    await finish({ tokens: 1 });
    await playAgain();
    await screen.findByText('Error claiming offer, please try again later.', {}, patience);
    expect(sent('GET', '/products')).toHaveLength(0);
    await givenBack();
  });

  test('is given back when the player leaves, before the next screen opens', async () => {
    live.backend.rules.add({ id: 'slow', method: 'DELETE', path: '^/round-continues', hold: true });
    await finish();
    await screen.findByRole('button', { name: 'PLAY AGAIN' }, patience);
    await turnToLastPage();
    await press('Done');
    await press('Done');
    await waitFor(() => expect(refusals()).toHaveLength(1), patience);
    expect(offer()).toBeNull();
    expect(here()?.name).toBe('ResultScreen');
    live.backend.rules.release('slow');
    expect(await home()).toMatchObject({ screen: 'CourseDetail' });
    expect(refusals()).toHaveLength(1);
    expect(root.isInGame).toBe(false);
  });

  test('keeps prize boxes closed that are claimed only when its round runs', async () => {
    live.backend.rules.add({ id: 'late', method: 'POST', path: '^/user-prizes/claim', hold: true });
    await finish({ prizes: [{ name: 'Box', prizeType: PrizeTypeLocal.PrizeBox }] });
    await press('Continue');
    await press('Claim All');
    await playAgain();
    await reachGame();
    live.backend.rules.release('late');
    await waitFor(() => expect(sent('GET', '/user-prizes/v2/unclaimed')).not.toHaveLength(0), patience);
    expect(sent('POST', '/user-prize-boxes')).toHaveLength(0);
    expect(appStore.get(openModalsAtom)).not.toContainEqual(expect.objectContaining({ isClosing: false }));
  });

  test('closes a prize box that opened while the round was on its way', async () => {
    silenceRobots();
    await finish();
    await playAgain();
    await until(runningRound, 'the round is paid for');
    act(() => openModal('PrizeBoxModal', { prizeBoxes: [] }));
    live.push('connection', 'BroadcastPlayerQueuedForFirstHole', runningRound());
    await reachGame();
    expect(appStore.get(openModalsAtom)).toEqual([]);
  });
});
