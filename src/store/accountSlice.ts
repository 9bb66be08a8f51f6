/*
 * Holds the account of the current user in the store and keeps a saved copy of it. The reducer
 * lets `nextAccount` compute the record and compares identities: only a new object leads to a call
 * of the listener and then to a save, both after the dispatch. Saves form a chain on one shared
 * promise, so that each reads the storage after the one before it has written.
 */
import { isOneOf, memberOf } from '@kestrelvane/trade_lib';
import { Config } from '../device/Config';
import { ConfigKey } from '../device/storageKeys';
import { parseJson } from '../device/storedValue';
import type { AppAction, AppActionType } from './AppAction';
import type { AccountInfo } from './AppStoreState';
import {
  TYPE_ACCOUNT_INIT,
  TYPE_ACCOUNT_REFRESH_INFO,
  TYPE_ACCOUNT_REFRESH_OTP,
  TYPE_ACCOUNT_SIGN_IN,
  TYPE_ACCOUNT_SIGN_OUT,
  TYPE_ACCOUNT_SIGN_UP,
  TYPE_ACCOUNT_UPDATE_AVATAR,
  TYPE_ACCOUNT_UPDATE_INVITE_URL,
  TYPE_ACCOUNT_UPDATE_NICKNAME,
} from './actionTypes';
import { afterDispatch } from './dispatch';
import { useAppSelector } from './useAppSelector';

/**
 * `previousUserId` is the user before the action, so a listener can tell a change of user from a
 * change within one account.
 */
type AccountListener = (
  type: AppActionType,
  previousUserId: string | undefined,
  account: AccountInfo,
) => void;

/**
 * There is one listener at a time: setting another replaces it. Until then, changes are reported
 * to nobody.
 */
let listener: AccountListener = () => {};

/**
 * Sets the listener for changes of the account. The store can't import the code that reacts to
 * them.
 */
export function onAccountChange(next: AccountListener): void {
  listener = next;
}

/**
 * Must return `state` itself when there is nothing to report or save.
 */
function nextAccount(state: AccountInfo, action: AppAction): AccountInfo {
  switch (action.type) {
    case TYPE_ACCOUNT_INIT:
    case TYPE_ACCOUNT_SIGN_IN:
    case TYPE_ACCOUNT_SIGN_UP:
      // `isInitialized` comes last, so that it wins over a value in the data.
      return { ...action.data, isInitialized: true };
    case TYPE_ACCOUNT_SIGN_OUT:
      return { isInitialized: true };
    case TYPE_ACCOUNT_REFRESH_INFO: {
      // Merging the profile of another user would keep the former one's invite link and two-factor
      // state.
      if (action.data.userId !== state.userId) return { ...action.data, isInitialized: true };
      const refreshed = { ...state, ...action.data };
      // Compares texts because `accounts` is a new list in each response. The spread keeps the key
      // order of `state`, so equal contents give equal texts.
      return JSON.stringify(refreshed) === JSON.stringify(state) ? state : refreshed;
    }
    case TYPE_ACCOUNT_REFRESH_OTP:
      return action.data.otpState === state.otpState ? state : { ...state, ...action.data };
    case TYPE_ACCOUNT_UPDATE_INVITE_URL:
      return action.data.inviteUrl === state.inviteUrl ? state : { ...state, ...action.data };
    case TYPE_ACCOUNT_UPDATE_NICKNAME:
    case TYPE_ACCOUNT_UPDATE_AVATAR:
      // Makes a new record even for the same name or picture, so the save runs again.
      return { ...state, ...action.data };
    default:
      return state;
  }
}

let lastSave = Promise.resolve();

/**
 * Saves the account for the next start, after earlier changes. Only a sign-in replaces the saved
 * account of another user: otherwise, they have signed in in another browser tab meanwhile.
 */
function saveAccount(type: AppActionType, formerUserId: string | undefined, account: AccountInfo) {
  const isSignIn = type === TYPE_ACCOUNT_SIGN_IN || type === TYPE_ACCOUNT_SIGN_UP;
  lastSave = lastSave.then(async () => {
    const saved = parseJson(await Config.getString(ConfigKey.ACCOUNT_INFO));
    // After a sign-out, `account.userId` is undefined, and only `formerUserId` still matches the
    // saved user. A saved record without a user may be replaced by anyone.
    const isOwn = isOneOf([undefined, formerUserId, account.userId], memberOf(saved, 'userId'));
    if (isSignIn || isOwn) {
      await Config.setString(ConfigKey.ACCOUNT_INFO, JSON.stringify(account));
    }
  });
}

export function accountInfoReducer(
  state: AccountInfo = { isInitialized: false },
  action: AppAction,
): AccountInfo {
  const next = nextAccount(state, action);
  if (next !== state) {
    afterDispatch(() => {
      listener(action.type, state.userId, next);
      saveAccount(action.type, state.userId, next);
    });
  }
  return next;
}

export const useAccountInfo = () => useAppSelector((state) => state.accountInfo);

export function displayNickname(
  { nickname, accounts }: AccountInfo,
  str: (id: string) => string,
): string {
  if (nickname) return nickname;
  // A user with accounts but no nickname gets the hint to set one; a guest has no accounts and
  // gets an empty text.
  return accounts?.length ? str('account_nickname_not_set_tip') : '';
}
