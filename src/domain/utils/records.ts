/*
 * Turns backend records into what the screens show: a cosmetic by its kind, a make-or-miss
 * prediction, the line about a robot and the content of a notification. The functions keep no
 * state. What is absent or of another kind comes out as undefined, while an unlisted robot status
 * gets a general text.
 */
import type { CosmeticType, PuttRobotStatus } from '../BackendEnums';
import type { ServerTextDict } from '../defaultServerText';
import { CosmeticTypeLocal, PredictionTypeLocal, PuttRobotStatusEnum } from '../LocalEnums';
import type { AvatarImageData, CosmeticDataDict, TextEffectData } from '../records/user';
import { ServerTextKey } from '../ServerTextKey';
import { isLiteralArrayObject, isLiteralObject } from './objects';
import { camelize, capitalizeEachWord } from './text';

type Cosmetics = CosmeticDataDict | null | undefined;

/** What a user display wears of one kind. */
export function getCosmeticData(
  type: typeof CosmeticTypeLocal.AvatarImage,
  dict: Cosmetics,
): AvatarImageData | undefined;
export function getCosmeticData(
  type: typeof CosmeticTypeLocal.TextEffect,
  dict: Cosmetics,
): TextEffectData | undefined;
/**
 * Callers see only the two signatures above, so the result's type follows from the kind they ask
 * for. `?? undefined` turns a null in the record into undefined, which leaves one empty value to
 * test for.
 */
export function getCosmeticData(type: CosmeticType, dict: Cosmetics) {
  if (type === CosmeticTypeLocal.AvatarImage) return dict?.avatarImage ?? undefined;
  if (type === CosmeticTypeLocal.TextEffect) return dict?.textEffect ?? undefined;
  return undefined;
}

/** The prediction if it is of the one kind that the client can show: make or miss. */
export const getPredictionData = <Prediction extends { predictionType?: number | null }>(
  prediction: Prediction | null | undefined,
) => (prediction?.predictionType === PredictionTypeLocal.Make ? prediction : undefined);

/**
 * The type allows gaps: a status without an entry compiles and gets the warm-up text below.
 */
const ROBOT_STATUS_KEYS: { readonly [Status in PuttRobotStatus]?: ServerTextKey } = {
  [PuttRobotStatusEnum.Ready]: ServerTextKey.ROBOTSTATUSDISPLAYTEXT_0,
  [PuttRobotStatusEnum.InUse]: ServerTextKey.ROBOTSTATUSDISPLAYTEXT_1,
  [PuttRobotStatusEnum.SetNewBall]: ServerTextKey.ROBOTSTATUSDISPLAYTEXT_2,
  [PuttRobotStatusEnum.Reset]: ServerTextKey.ROBOTSTATUSDISPLAYTEXT_3,
  [PuttRobotStatusEnum.ReturnToHome]: ServerTextKey.ROBOTSTATUSDISPLAYTEXT_4,
  [PuttRobotStatusEnum.AwaitingHeartbeat]: ServerTextKey.ROBOTSTATUSDISPLAYTEXT_5,
  [PuttRobotStatusEnum.Rebooting]: ServerTextKey.ROBOTSTATUSDISPLAYTEXT_6,
  [PuttRobotStatusEnum.Offline]: ServerTextKey.ROBOTSTATUSDISPLAYTEXT_7,
  [PuttRobotStatusEnum.FatalError]: ServerTextKey.ROBOTSTATUSDISPLAYTEXT_8,
  [PuttRobotStatusEnum.Calibrating]: ServerTextKey.ROBOT_CALIBRATING,
};

/** Watch-live's line about the robot. */
export function getRobotStatusDisplayText(dict: ServerTextDict, status: PuttRobotStatus) {
  const text = dict[ROBOT_STATUS_KEYS[status] ?? ServerTextKey.ROBOT_WARMING_UP];
  // Only the ready line is set as a title. On the others, `capitalizeEachWord` would also lower
  // words written in capitals: "LIVE camera" would become "Live Camera".
  return status === PuttRobotStatusEnum.Ready ? capitalizeEachWord(text) : text;
}

/**
 * Works from the inside out: lists entry by entry, records member by member, other values
 * unchanged. Only keys are rewritten, so {"Badges":[{"DisplayName":"Ace"}]} becomes { badges: [{
 * displayName: 'Ace' }] }.
 */
function withCamelKeys(value: unknown): unknown {
  if (isLiteralArrayObject(value)) return value.map(withCamelKeys);
  if (!isLiteralObject(value)) return value;
  const members = Object.entries(value).map(([name, member]) => ({
    name,
    camelName: camelize(name),
    member: withCamelKeys(member),
  }));
  // "RoundId" wins over a "roundId" beside it.
  const inOrder = [
    ...members.filter(({ name, camelName }) => name === camelName),
    ...members.filter(({ name, camelName }) => name !== camelName),
  ];
  // `Object.fromEntries` keeps the last of equal keys, which is why the renamed members come
  // second. {"RoundId":"r","roundId":"old"} gives "r", in whichever order the two were sent.
  return Object.fromEntries(inOrder.map(({ camelName, member }) => [camelName, member]));
}

/** A notification's content, whose keys the backend writes with capitals. Undefined when it holds none. */
export function parseNotificationContent<Content>(text: string | null | undefined): Content | undefined {
  // Missing text is parsed as "null" and so ends as undefined; broken JSON throws and ends the
  // same way in the catch.
  try {
    // The cast checks nothing: valid JSON of another shape reaches the caller as it is.
    return (withCamelKeys(JSON.parse(text ?? 'null')) as Content | null) ?? undefined;
  } catch {
    return undefined;
  }
}
