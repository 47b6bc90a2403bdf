import { RobotViewerTypeLocal } from '@/domain/LocalEnums';
import type { RoundAggregate } from '@/domain/records/round';
import { GameScreenStateEnum } from './gameState';
import { type Facts, nextStep } from './nextStep';
import { aHole, aRobotPlayer, aRoundAggregate } from './testRecords';

const { HolePreview, Playing } = GameScreenStateEnum;
const { Hidden, PlayView, Spectating } = RobotViewerTypeLocal;

const seenAs = (...types: RobotViewerTypeLocal[]) => ({
  robotViewers: types.map((robotViewerType) => ({ robotViewerType, holeId: 'hole-1' })),
});
const ready = { robotPlayer: aRobotPlayer(), ...seenAs(PlayView) };
const rivalPlays = { currentPlayerDTO: { id: 'rival' }, ...seenAs(Spectating) };

const facts = (aggregate: Partial<RoundAggregate>, more: Partial<Facts> = {}): Facts => ({
  status: Playing,
  hasWatchedResult: true,
  previewHole: aHole(),
  previewedHoleId: 'hole-1',
  roundAggregate: aRoundAggregate(aggregate),
  isMatch: false,
  userId: 'me',
  isVideoConnected: true,
  isPlayed: () => false,
  ...more,
});
const isMatch = true;

test.each<[string, string, Partial<RoundAggregate>, Partial<Facts>?]>([
  ['the robot is ready', 'play', ready],
  [
    'the player goes by another id there',
    'play',
    { ...ready, robotPlayer: aRobotPlayer({ playerId: 'guest-7' }) },
  ],
  ['its picture is missing', 'wait', ready, { isVideoConnected: false }],
  ['a result is still shown', 'wait', ready, { hasWatchedResult: false }],
  ['the hole at the robot is over', 'wait', ready, { isPlayed: () => true }],
  ['the robot is not ready yet', 'wait', { ...ready, robotPlayer: aRobotPlayer({ isReady: false }) }],
  ['nobody looks at the robot', 'preview', seenAs()],
  ['the player is hidden from the robot', 'preview', seenAs(Hidden)],
  ['it is not known who looks at the robot', 'wait', { robotViewers: null }],
  ['the preview needs no picture', 'preview', seenAs(), { isVideoConnected: false }],
  ['the preview is up already', 'wait', seenAs(), { status: HolePreview }],
  [
    'another hole is announced in the preview',
    'preview',
    seenAs(),
    { status: HolePreview, previewedHoleId: 'hole-0' },
  ],
  ['no next hole is known', 'wait', seenAs(), { previewHole: undefined }],
  ['a match: the rival plays', 'watch', rivalPlays, { isMatch }],
  ['a match: his picture is missing', 'wait', rivalPlays, { isMatch, isVideoConnected: false }],
  ['a match: a result is still shown', 'wait', rivalPlays, { isMatch, hasWatchedResult: false }],
  [
    'a match: the player’s own turn is due',
    'wait',
    { ...rivalPlays, currentPlayerDTO: { id: 'me' } },
    { isMatch },
  ],
  ['a match: the robot is ready', 'play', { ...rivalPlays, robotPlayer: aRobotPlayer() }, { isMatch }],
  [
    'a match: the robot is the rival’s',
    'watch',
    { ...rivalPlays, robotPlayer: aRobotPlayer({ playerId: 'rival' }) },
    { isMatch },
  ],
  ['a match: between two turns', 'preview', seenAs(Hidden), { isMatch }],
])('%s: %s', (_case, to, aggregate, more = {}) => {
  expect(nextStep(facts(aggregate, more)).to).toBe(to);
});
