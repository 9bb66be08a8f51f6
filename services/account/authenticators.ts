/*
 * Lets a user bind, confirm and remove an authenticator, or ask for the reset of a lost one.
 * Binding stores an unconfirmed key on the user, and a right code from that key confirms it. A
 * reset request only records its time once the client has met the step; the timer at the end
 * removes the authenticator later.
 */
import { refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, oneOf, record } from '../core/shapes';
import { toBoundAccount } from './accountState';
import { isCurrentCode, newAuthenticatorKey } from './authenticatorCode';
import { requireCodes } from './codeRequirements';
import type { Operations } from './operations';
import { passwordProof, reviewAnswers } from './requirements';
import { accountText, authenticatorState, knownUser, userOfToken } from './users';

const refusal = {
  alreadyBound: -28203,
  nothingToConfirm: -29204,
  wrongCodeToConfirm: -29203,
  wrongCodeToUnbind: -30203,
  resetTooSoon: -46210,
} as const;

const THREE_DAYS_MS = 3 * 86_400_000;

/**
 * Simulates the manual review of a lost authenticator, which really takes three days. 20 seconds
 * are long enough to see that the reset isn't immediate.
 */
const REVIEW_MS = 20_000;

const readUser = record({ access_token: filledText });
const readCode = record({ access_token: filledText, otp_code: filledText });
const readReset = record({
  action: oneOf('reset_otp'),
  account: accountText,
  lang: filledText,
  srp_A: filledText,
  client_id: filledText,
  device_id: filledText,
});

export function authenticators(services: Services, { singleStep, multiStep }: Operations): void {
  const { state, log } = services;

  singleStep('/otp/query', readUser, ({ access_token }) => ({
    type: authenticatorState(userOfToken(state, access_token)),
  }));

  singleStep('/otp/bind', record({ access_token: filledText, username: filledText }), (fields) => {
    const user = userOfToken(state, fields.access_token);
    // An unconfirmed key doesn't block a new request: the new key replaces it, and the code is
    // then checked against the new one.
    if (user.authenticator?.confirmed) refuse(refusal.alreadyBound, 'an authenticator is bound');
    const key = newAuthenticatorKey();
    user.authenticator = { key, confirmed: false };
    return { key };
  });

  singleStep('/otp/confirm', readCode, ({ access_token, otp_code }) => {
    const { authenticator } = userOfToken(state, access_token);
    if (!authenticator) refuse(refusal.nothingToConfirm, 'no authenticator was asked for');
    if (!isCurrentCode(authenticator.key, otp_code)) {
      refuse(refusal.wrongCodeToConfirm, 'wrong authenticator code');
    }
    authenticator.confirmed = true;
    return {};
  });

  singleStep('/otp/unbind', readCode, ({ access_token, otp_code }) => {
    const user = userOfToken(state, access_token);
    // If the authenticator is already removed, the client has missed the response and repeats its
    // request: accept any code then.
    if (user.authenticator && !isCurrentCode(user.authenticator.key, otp_code)) {
      refuse(refusal.wrongCodeToUnbind, 'wrong authenticator code');
    }
    user.authenticator = undefined;
    return {};
  });

  multiStep('/account/request_reset_otp', readReset, function* ({ account, srp_A }) {
    const user = knownUser(state, account);
    // Runs before the step below is built, so a refused request sends no code. A request from
    // Monday noon blocks others until Thursday noon, even when the review is long done.
    if (user.reset && user.reset.requestedAt + THREE_DAYS_MS > Date.now()) {
      refuse(refusal.resetTooSoon, 'a reset was asked for within three days');
    }
    // The client must meet all of these in one step. Building the list already sends the code.
    yield [
      passwordProof(user, srp_A),
      ...requireCodes(services, 'reset_otp', [toBoundAccount(account)], { withoutIds: true }),
      reviewAnswers,
    ];
    // Reached only after the step is met, so an abandoned request doesn't start the three days.
    user.reset = { requestedAt: Date.now(), reviewed: false };
    return {};
  });

  services.everySecond(() => {
    for (const user of state.users) {
      const { reset } = user;
      // `reviewed` makes each reset take effect once; without it, the next tick would also remove
      // an authenticator bound afterwards. The record itself stays, because the three-day check
      // reads its `requestedAt`.
      if (!reset || reset.reviewed || reset.requestedAt + REVIEW_MS > Date.now()) continue;
      reset.reviewed = true;
      user.authenticator = undefined;
      log(`Mail to ${user.account}: your authenticator has been reset`);
    }
  });
}
