/*
 * Replaces a user's password, either after a code sent to the account or after a proof of the
 * current password. Both operations store the new credentials only after the last step and then
 * end sign-ins, so that older tokens stop working.
 */
import type { Services } from '../core/services';
import { filledText, record } from '../core/shapes';
import { toBoundAccount } from './accountState';
import { requireCodes } from './codeRequirements';
import type { Operations } from './operations';
import { newPassword, passwordProof } from './requirements';
import { endSignIns } from './tokens';
import { accountText, knownUser, userOfToken } from './users';

const readForgotten = record({
  account: accountText,
  lang: filledText,
  client_id: filledText,
  device_id: filledText,
});
const readChange = record({
  access_token: filledText,
  srp_A: filledText,
  client_id: filledText,
  device_id: filledText,
});

export function passwords(services: Services, { multiStep }: Operations): void {
  const { state, accountKey: key } = services;

  multiStep('/account/forget_password_v2', readForgotten, function* ({ account }) {
    const user = knownUser(state, account);
    yield requireCodes(services, 'forget_password', [toBoundAccount(account)]);
    const secret = newPassword({ userId: user.id, key, sendKey: false });
    yield [secret];
    // `credentials` throws until the requirement's check has stored a verifier, so it must come
    // after the `yield`.
    user.credentials = secret.credentials();
    endSignIns(state, ({ userId }) => userId === user.id);
    return {};
  });

  multiStep('/account/change_password', readChange, function* ({ access_token, srp_A }) {
    const user = userOfToken(state, access_token);
    // Remembers the sign-in that asks for the change. If a user has sign-ins A and B and changes
    // the password from A, only the tokens of B are deleted below.
    const own = state.accountTokens.get(access_token)?.signIn;
    yield [passwordProof(user, srp_A)];
    const secret = newPassword({ userId: user.id, key, sendKey: true });
    yield [secret];
    user.credentials = secret.credentials();
    endSignIns(state, ({ userId, signIn }) => userId === user.id && signIn !== own);
    return {};
  });
}
