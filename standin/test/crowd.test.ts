/** @jest-environment ./standin/test/nodeEnvironment.js */
import {
  ChatMessageTypeLocal,
  type PredictionOutcomeTypeLocal,
  PuttRobotStatusEnum,
} from '@/domain/LocalEnums';
import type { ChatMessageOutBoundView, PredictionSummaryDTO } from '@/domain/records/hubs';
import { until } from '../../test/until';
import { startStandin } from '../startStandin';
import { courseId } from '../world/courses';
import { connect, signIn } from './client';

const { GiftMsg, RawMsg } = ChatMessageTypeLocal;

test('a lone watcher sees strangers play, talk, send gifts and predict, until the robot is switched off', async () => {
  const standin = await startStandin({ pace: 0.03 });
  const { token, userId } = await signIn(standin);
  Object.assign(standin.backend.world.users[userId] ?? {}, { languageCode: 'de' });
  const connection = connect(standin, 'connection', token);
  const messages: ChatMessageOutBoundView[] = [];
  const predictions: PredictionSummaryDTO[] = [];
  const outcomes: PredictionOutcomeTypeLocal[] = [];
  const statuses: PuttRobotStatusEnum[] = [];
  connection.on('BroadcastChatMessagesV2', (batch) => messages.push(...batch));
  connection.on('BroadcastPredictionSummary', (summary) => predictions.push(summary));
  connection.on('BroadcastCompletePrediction', ({ outcome }) => outcomes.push(outcome));
  connection.on('BroadcastPuttRobotStatusToWatchCameraGroupV2', (status) => statuses.push(status));
  await connection.start();
  const { world, rounds } = standin.backend;
  const camera = world.courses[courseId('Neon Nights')]?.watchCameras?.[0];
  const group = `WatchCam:${camera?.id}`;
  await connection.invoke('ClientJoinCourseGroupByWatchCameraId', camera?.id);
  await connection.invoke('ClientJoinPredictionGroup', group);
  await connection.invoke('ClientJoinChatGroup', group);

  await until(() => statuses.includes(PuttRobotStatusEnum.InUse), 'a stranger at the robot');
  await until(() =>
    predictions.some(({ outcomes: chosen }) => chosen.some((one) => one.totalPredictions > 1)),
  );
  await until(() => outcomes.length, 'the outcome');
  await until(() => messages.some(({ messageType }) => messageType === RawMsg), 'talk');
  const gift = await until(() => messages.find(({ messageType }) => messageType === GiftMsg), 'a gift');
  const englishNames = Object.values(world.chatGifts).map(({ giftName }) => giftName);
  expect(englishNames).not.toContain(gift.chatGiftMessage?.giftName);

  rounds.setAuto(camera?.robotId ?? '', false);
  // Whatever was sent before has arrived with the answer to this.
  await connection.invoke('ClientPing');
  const before = messages.length + statuses.length;
  await new Promise((done) => setTimeout(done, 500));
  expect(messages.length + statuses.length).toBe(before);
  await connection.stop();
  await standin.stop();
});
