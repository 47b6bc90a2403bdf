/*
 * Serves the e-mail check and a few plain lookups from the world's data. A code is sent to an
 * address no one else uses; verifying it then marks the caller as verified and may pay a reward.
 */
import { GeneralRewardTypeEnum } from '@/domain/LocalEnums';
import { record, text } from '../server/input';
import { Problem, type Routes } from '../server/router';
import { userOf } from '../world/people';
import type { World } from '../world/World';
import { addTokens } from '../world/wallet';
import { LOGIN_CODE, publicUser, sendCode } from './session';

/**
 * A reward type that is not set up pays 0 tokens.
 */
export function payReward(world: World, userId: string, type: GeneralRewardTypeEnum) {
  addTokens(world, userId, world.generalRewards[type]?.tokensToAward ?? 0);
}

export const accountRoutes: Routes = {
  'POST /email-verification/send-code': ({ backend, body, userId }) => {
    const address = text(record(body).emailAddress).toLowerCase();
    if (!/^\S+@\S+$/.test(address)) throw new Problem(400, 'This is no e-mail address.');
    const owner = Object.values(backend.world.users).find((user) => user.email?.toLowerCase() === address);
    // The caller's own address passes, so a code can be requested again.
    if (owner && owner.id !== userId) throw new Problem(400, 'This e-mail address is already in use.');
    sendCode(backend, address);
    return { isSent: true };
  },
  'POST /email-verification/verify-code': ({ backend: { world }, body, userId }) => {
    const { token, emailAddress, claimReward } = record(body);
    if (token !== LOGIN_CODE) throw new Problem(400, 'This code is not valid.');
    const user = userOf(world, userId);
    // Tested before verified is set below, so a second claim pays nothing.
    if (claimReward === true && !user.verified) {
      payReward(world, userId, GeneralRewardTypeEnum.RegisterEmail);
    }
    // The set keeps a repeated verification from adding the role twice.
    const userRoles = [...new Set([...(user.userRoles ?? []), 'VerifiedUser'])];
    const fields = { email: text(emailAddress), verified: true, guest: false, userRoles };
    // Object.assign changes the world's user in place.
    return publicUser(Object.assign(user, fields));
  },
  'GET /countries/enabled': ({ backend }) => Object.values(backend.world.countries),
  'GET /language-codes/supported': ({ backend }) => Object.values(backend.world.languages),
  'POST /pushtokens': () => {},
  'POST /feedback': () => {},
};
