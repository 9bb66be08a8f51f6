/*
 * Signs users in and registers new ones, each as an operation of several steps. Every `yield`
 * waits until the client has met the requirements, so the code after it can rely on them. Both end
 * with `startSignIn`, whose tokens are the result of the operation.
 */
import { randomInt } from 'node:crypto';
import { refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, oneOf, record } from '../core/shapes';
import { OPERATOR } from '../exchangeRules';
import { addVaultKey, newVaultKey } from '../keys/newVaultKey';
import { newUser, toBoundAccount } from './accountState';
import { requireCodes } from './codeRequirements';
import type { Operations } from './operations';
import { authenticatorCode, captcha, newPassword, passwordProof } from './requirements';
import { startSignIn } from './tokens';
import { accountText, findUser, knownUser } from './users';

const ACCOUNT_EXISTS = -2003;
const REFUSED_MAIL_SERVICE = -3300;

const isAccount = /^(\+\d{3,}|[^\s@]+@[^\s@]+\.[^\s@.]+)$/;

/** Mail services of mainland China, with which nobody can sign up. Tests use "….cn.example". */
const refusedMail = /\.cn(\.example)?$/;

const caller = { lang: filledText, client_id: filledText, device_id: filledText };
const readSignIn = record({ account: accountText, srp_A: filledText, ...caller });
const readSignUp = record({
  account: accountText,
  account_type: oneOf('email', 'phone_number'),
  ...caller,
});

const welcomeBalances = { USDT: 1000, BTC: 0.01 };

export function signIn(services: Services, { multiStep }: Operations): void {
  const { state, accountKey } = services;

  multiStep('/account/login_v2', readSignIn, function* ({ account, srp_A }) {
    const user = knownUser(state, account);
    // One request must answer both. The captcha is checked first, so a proof sent with a failed
    // captcha isn't looked at.
    yield [captcha(), passwordProof(user, srp_A)];
    // A confirmed authenticator takes the place of the code sent to the account. One that isn't
    // confirmed yet doesn't count.
    yield user.authenticator?.confirmed
      ? [authenticatorCode(user)]
      : requireCodes(services, 'login', [toBoundAccount(account)]);
    return startSignIn(state, user.id);
  });

  multiStep('/account/register_v2', readSignUp, function* ({ account, account_type }) {
    if (!isAccount.test(account) || toBoundAccount(account).type !== account_type) {
      refuse(refusalCode.malformed, `${account} is no account of the type ${account_type}`);
    }
    if (refusedMail.test(account)) refuse(REFUSED_MAIL_SERVICE, 'this mail service is refused');
    const expectAccountFree = () => {
      if (findUser(state, account)) refuse(ACCOUNT_EXISTS, 'the account exists');
    };
    // Refuses a taken account before the client has to pass a captcha or enter a code.
    expectAccountFree();
    yield [captcha()];
    yield requireCodes(services, 'register', [toBoundAccount(account)]);

    // The id lies between 200,000 and 999,999,999, as the upper bound is excluded. It is drawn
    // before the user exists because the password requirement sends it to the client.
    const userId = String(randomInt(200_000, 1_000_000_000));
    const secret = newPassword({ userId, key: accountKey, sendKey: true });
    yield [secret];
    // Check again that the address is free: another client may have registered it since the
    // operation began.
    expectAccountFree();
    // No `yield` lies between the check and this line, so no other request can take the account in
    // between.
    state.users.push(newUser(userId, account, secret.credentials()));
    addVaultKey(state, newVaultKey({ userId, exchange: OPERATOR, balances: welcomeBalances }));
    return startSignIn(state, userId);
  });
}
