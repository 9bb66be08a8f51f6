/*
 * Adds a second account to a user, takes one of two off, confirms a user by code, and closes a
 * user. Each operation finds the user by access token, and changes the shared state only after its
 * `yield`, if it has one, so an operation left unfinished changes nothing.
 */
import { refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, optional, record } from '../core/shapes';
import { accountsOf, toBoundAccount, type User } from './accountState';
import { requireAnyCode, requireCodes } from './codeRequirements';
import type { Operations } from './operations';
import { endSignIns } from './tokens';
import { accountText, findUser, userOfToken } from './users';

const KIND_ALREADY_BOUND = -13100;
const BOUND_BY_ANOTHER = -30207;

const readUser = record({ access_token: filledText });
const readAccount = record({ access_token: filledText, account: accountText });
const readClosing = record({ access_token: filledText, client_id: optional(filledText) });

export function bindings(services: Services, { multiStep }: Operations): void {
  const { state } = services;

  multiStep('/account/account_bind', readAccount, function* ({ access_token, account }) {
    const user = userOfToken(state, access_token);
    const added = toBoundAccount(account);
    // A user holds at most one account of each type: with an e-mail address bound, only a phone
    // number can be added, and the reverse.
    const expectBindable = () => {
      if (accountsOf(user).some(({ type }) => type === added.type)) {
        refuse(KIND_ALREADY_BOUND, `an account of the type ${added.type} is bound`);
      }
      if (findUser(state, account)) refuse(BOUND_BY_ANOTHER, 'another user has this account');
    };
    expectBindable();
    // Sends a code to the present account and one to the new account; the client must return both
    // in the same step.
    yield requireCodes(services, 'account_bind', [toBoundAccount(user.account), added]);
    // Check again: the account may have been bound since the operation began.
    expectBindable();
    user.secondAccount = account;
    return {};
  });

  multiStep('/account/account_unbind', readAccount, function* ({ access_token, account }) {
    const user = userOfToken(state, access_token);
    // With a mail address and a phone number bound, naming the phone number leaves the mail
    // address as `remaining`. A user's sole account can't be taken off, since nothing would
    // remain.
    const [remaining, ...others] = accountsOf(user).filter((each) => each.account !== account);
    if (!remaining || others.length > 0) {
      refuse(refusalCode.malformed, 'only one of two accounts can be taken off');
    }
    // The code goes to the account that stays, not to the one being taken off.
    yield requireCodes(services, 'account_bind', [remaining]);
    // `remaining` may have been the second account, so it moves up to the main place.
    user.account = remaining.account;
    user.secondAccount = undefined;
    return {};
  });

  multiStep('/account/send_kyc_verify_code', readUser, function* ({ access_token }) {
    const user = userOfToken(state, access_token);
    yield requireAnyCode(services, 'withdraw', toBoundAccount(user.account));
    return {};
  });

  const close = (user: User) => {
    endSignIns(state, ({ userId }) => userId === user.id);
    // Assigns new arrays instead of changing the old ones, so code must read `state.keys` and
    // `state.users` afresh to see the removal.
    state.keys = state.keys.filter(({ userId }) => userId !== user.id);
    state.users = state.users.filter((each) => each !== user);
  };

  multiStep('/account/close_user', readClosing, function* ({ access_token, client_id }) {
    const user = userOfToken(state, access_token);
    // Ask for a verification code only if the request has no `client_id`: clients that send one
    // can't answer a further step here.
    if (client_id === undefined)
      yield requireAnyCode(services, 'withdraw', toBoundAccount(user.account));
    close(user);
    return {};
  });
}
