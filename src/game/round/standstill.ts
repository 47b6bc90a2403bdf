import { appStore } from '@/domain/atoms/appStore';
import { isHoleHubLostAtom } from '@/domain/atoms/realtime';
import { appState } from '@/platform/appState';
import { isHoleHubConnected } from '@/realtime/callHoleHub';
import { lookUpRound } from '@/shell/resumeRound';
import { GameScreenStateEnum } from './gameState';
import { askWhereItStands, PATIENCE_MS } from './questions';
import type { Round } from './Round';
import { takeAnswer } from './resume';
import { leaveOver } from './unseenEnd';

const USUAL_STANDSTILL_MS = 15_000;

/** For whoever has waited too long for the hub: what the backend tells by the other way counts. */
async function findRound(round: Round) {
  const { timesAway } = round;
  const running = await lookUpRound(round.userId, PATIENCE_MS);
  if (round.end || round.hasLeft || round.timesAway !== timesAway) return;
  if (running === null || (running && running.id !== round.id)) return leaveOver(round);
  // Elsewhere the player sees where the round stands, and the hub goes on with it when it is back.
  if (round.state.status !== GameScreenStateEnum.Resuming) return;
  // With the menu, as it may take longer still.
  round.dispatch({ type: 'SET_showInitFallback', payload: true });
  if (running) {
    // The player sees the green again, but nobody hears the controls yet.
    if (!isHoleHubConnected()) appStore.set(isHoleHubLostAtom, true);
    takeAnswer(round, running);
  }
  expectNews(round);
}

/** Any message can be lost, also the one that leads on: a round that stands still asks. Called with all news. */
export function expectNews(round: Round) {
  const { timers, state, end } = round;
  if (end || appState.current() !== 'active') return timers.clear('news', 'resuming');
  // Somebody plays, or a line moves.
  const isUsual = !state.hasWatchedResult || state.status === GameScreenStateEnum.HolePreview;
  const ask = () => {
    // An end is shown for a moment before the results.
    if (!round.end) void (isHoleHubConnected() ? askWhereItStands(round) : findRound(round));
    expectNews(round);
  };
  timers.start('news', ask, isUsual ? USUAL_STANDSTILL_MS : undefined);
  if (state.status !== GameScreenStateEnum.Resuming) timers.clear('resuming');
  else if (!timers.isRunning('resuming')) timers.start('resuming', () => void findRound(round));
}
