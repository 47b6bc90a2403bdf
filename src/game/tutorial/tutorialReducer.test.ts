import { initialTutorial, type TutorialAction, tutorialReducer } from './tutorialReducer';

const play = (...actions: TutorialAction[]) => actions.reduce(tutorialReducer, initialTutorial);
const learnt: TutorialAction[] = [
  { type: 'start' },
  { type: 'hold' },
  { type: 'reach', position: 1.96 },
  { type: 'hold' },
  { type: 'reach', position: 3.76 },
];

test('a finger that leaves early pauses the film and is shown the way again', () => {
  expect(play({ type: 'start' }, { type: 'hold' }, { type: 'release', position: 1.2 })).toEqual({
    phase: 'aimRight',
    isRunning: false,
    isGuideShown: true,
    secondsLeft: 28.8,
  });
});

test.each<[string, TutorialAction[], string]>([
  ['just before the end of a step', [{ type: 'start' }, { type: 'reach', position: 1.94 }], 'aimRight'],
  ['at the end of a step', [{ type: 'start' }, { type: 'reach', position: 1.96 }], 'powerUp'],
  ['a putt before its step', [{ type: 'start' }, { type: 'putt' }], 'aimRight'],
  ['a putt in its step', [...learnt, { type: 'putt' }, { type: 'putt' }], 'rolling'],
  ['the ball in the hole', [...learnt, { type: 'putt' }, { type: 'reach', position: 4.8 }], 'holed'],
])('%s', (_case, actions, phase) => {
  expect(play(...actions).phase).toBe(phase);
});
