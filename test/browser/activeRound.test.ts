import { bea, button, firstCourseId, paramsOf, screen, startEachTestAfresh, world } from './freshWorld';
import { signedInAs } from './harness';

startEachTestAfresh();

describe('an active round', () => {
  const SOLO = 1;
  const MATCH = 2;
  let courseId: string;
  const playRound = (round: object, state: object = {}) =>
    world.control(
      'state',
      {
        rounds: {
          r: {
            id: 'r',
            userId: bea.id,
            round: { id: 'r', courseId, appName: 'VurezoVozo', roundType: SOLO, ...round },
            ...state,
          },
        },
      },
      'PATCH',
    );
  beforeEach(async () => {
    courseId = await firstCourseId();
  });

  test.each([
    [
      'on the robot',
      { robotPlayer: { isReady: true }, holeQueue: { estimatedQueuePosition: 3 } },
      'GameScreenV3',
    ],
    ['next in the queue', { holeQueue: { estimatedQueuePosition: 1 } }, 'GameScreenV3'],
    ['further back', { holeQueue: { estimatedQueuePosition: 2 } }, 'WatchLiveScreen'],
  ])('alone, %s', async (_case, state, name) => {
    await playRound({}, state);
    const page = await world.open('/', signedInAs(bea));
    await screen(page, name).waitFor();
    expect(await paramsOf(page, name)).toMatchObject(
      name === 'GameScreenV3'
        ? { isResumingRound: true, courses: [{ id: courseId }], matchHoleMetaData: expect.any(Array) }
        : { isInGame: true, courseAggregateView: { course: { id: courseId } }, roundAggregate: { id: 'r' } },
    );
    expect(await page.getByRole('tablist').count()).toBe(0);
  });

  const players = () => [{ id: bea.id }, { id: 'rival' }, { id: 'novice' }];
  test.each([
    ['waits for an opponent', 1, [], 'MatchmakingScreen'],
    ['is played', 4, [{ id: 'h' }], 'GameScreenV3'],
    ['has no holes', 4, [], 'ModeSelectScreen'],
    ['is over', 5, [{ id: 'h' }], 'ModeSelectScreen'],
  ])('with others that %s', async (_case, status, orderedHoleMetadatas, name) => {
    await playRound({ roundType: MATCH, appName: 'Quorvi' }, { robotViewers: [{ robotViewerType: 2 }] });
    await world.rule({
      method: 'GET',
      path: '/multiplayer-matches/round-id/r',
      body: {
        id: 'm',
        status,
        orderedHoleMetadatas,
        orderedUserDisplays: players(),
        userProgressionLevelNumberDict: { rival: 7 },
      },
    });
    const page = await world.open('/', signedInAs(bea));
    await screen(page, name).waitFor();
    if (name !== 'GameScreenV3') return;
    expect((await paramsOf(page, name)).opponentPlayersIconInfo).toEqual([
      { userDisplay: { id: 'rival' }, level: 7 },
      { userDisplay: { id: 'novice' }, level: 1 },
    ]);
  });

  test('in the sibling app has to end first', async () => {
    await playRound({ appName: 'Quorvi' });
    const page = await world.open('/', signedInAs(bea));
    await button(page, 'Try again').waitFor();
    const answer = page.waitForResponse(/round-aggregates/);
    await button(page, 'Try again').click();
    await (await answer).finished();
    await world.control('state', { rounds: { r: null } }, 'PATCH');
    await button(page, 'Try again').click();
    await screen(page, 'ModeSelectScreen').waitFor();
  });
});
