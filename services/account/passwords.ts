import type { Services } from '../core/services';
import { filledText, record } from '../core/shapes';
import { bound } from './accountState';
import { codes } from './codeDemands';
import { newPassword, passwordProof } from './demands';
import type { Operations } from './operations';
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

export function passwords(services: Services, { inSteps }: Operations): void {
  const { state, accountKey: key } = services;

  inSteps('/account/forget_password_v2', readForgotten, function* ({ account }) {
    const user = knownUser(state, account);
    yield codes(services, 'forget_password', [bound(account)]);
    const secret = newPassword({ userId: user.id, key, sendKey: false });
    yield [secret];
    user.credentials = secret.credentials();
    endSignIns(state, ({ userId }) => userId === user.id);
    return {};
  });

  inSteps('/account/change_password', readChange, function* ({ access_token, srp_A }) {
    const user = userOfToken(state, access_token);
    const own = state.accountTokens.get(access_token)?.signIn;
    yield [passwordProof(user, srp_A)];
    const secret = newPassword({ userId: user.id, key, sendKey: true });
    yield [secret];
    user.credentials = secret.credentials();
    endSignIns(state, ({ userId, signIn }) => userId === user.id && signIn !== own);
    return {};
  });
}
