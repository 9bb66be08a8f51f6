/*
 * Calls the account reducer directly with hand-made states and actions, so no store is needed. An
 * unchanged profile must come back as the very same object, because the reducer takes a new object
 * as a change to report and save. The storage test works on what the reducer leaves to run after
 * it has returned, and so has to wait before it reads.
 */
import { describe, expect, it } from 'vitest';
import { Config } from '../device/Config';
import type { AppAction } from './AppAction';
import type { AccountInfo } from './AppStoreState';
import { accountInfoReducer, displayNickname } from './accountSlice';

const accounts = [{ account: 'ada@mail.test', account_type: 'email' as const }];

const ada: AccountInfo = {
  isInitialized: true,
  userId: 'ada',
  accounts,
  nickname: 'Ada',
  avatar: 'a.png',
  otpState: 'bound',
  inviteUrl: 'https://invite.test/ada',
};

describe('the signed-in user', () => {
  it.each<[string, AppAction]>([
    [
      'the same profile',
      {
        type: 'type_account_refresh_info',
        data: { userId: 'ada', nickname: 'Ada', avatar: 'a.png', accounts: [...accounts] },
      },
    ],
    [
      'the same two-factor state',
      { type: 'type_account_refresh_otp', data: { otpState: 'bound' } },
    ],
    [
      'the same invite link',
      { type: 'type_account_update_invite_url', data: { inviteUrl: 'https://invite.test/ada' } },
    ],
  ])('stays the same record after %s', (_, action) => {
    // `toBe` compares identity. An equal copy would fail here, as it would make the reducer call
    // the listener and write the storage for nothing.
    expect(accountInfoReducer(ada, action)).toBe(ada);
  });

  it('keeps the fields that a new profile lacks, unless it belongs to another user', () => {
    const refresh = (userId: string) =>
      accountInfoReducer(ada, {
        type: 'type_account_refresh_info',
        data: { userId, nickname: 'New', avatar: 'n.png' },
      });
    expect(refresh('ada')).toEqual({ ...ada, nickname: 'New', avatar: 'n.png' });
    // The two-factor state, the invite link and the accounts of "ada" must be gone, so this lists
    // the whole record instead of spreading `ada`.
    expect(refresh('bob')).toEqual({
      isInitialized: true,
      userId: 'bob',
      nickname: 'New',
      avatar: 'n.png',
    });
  });

  it('has a new e-mail address, although name and picture are the same', () => {
    // Only the nested list differs from `ada`, so a comparison of the top-level texts alone would
    // miss the change.
    const changed = [{ account: 'new@mail.test', account_type: 'email' as const }];
    const data = { userId: 'ada', nickname: 'Ada', avatar: 'a.png', accounts: changed };
    const refreshed = accountInfoReducer(ada, { type: 'type_account_refresh_info', data });
    expect(refreshed).toEqual({ ...ada, accounts: changed });
  });

  it('leaves nothing behind when signing out', () => {
    // Carries a full profile on purpose: the reducer must ignore the data of a sign-out.
    const signOut: AppAction = { type: 'type_account_sign_out', data: ada };
    expect(accountInfoReducer(ada, signOut)).toEqual({ isInitialized: true });
  });

  it('is saved, but only a sign-in replaces another user, who uses another browser tab', async () => {
    // Runs all actions in one go, before the first save starts. The saves then follow one another
    // in the order of the actions.
    const savedAfter = async (state: AccountInfo, ...actions: AppAction[]) => {
      actions.reduce(accountInfoReducer, state);
      // A timer fires after the pending promise callbacks, which gives the queued reads and writes
      // time to finish.
      await new Promise((resolve) => setTimeout(resolve, 10));
      return JSON.parse(await Config.getString('account_info_new'));
    };
    const guest = { isInitialized: true };
    const signIn: AppAction = { type: 'type_account_sign_in', data: ada };
    const rename: AppAction = { type: 'type_account_update_nickname', data: { nickname: 'New' } };
    const signOut: AppAction = { type: 'type_account_sign_out', data: undefined };
    const ben = { userId: 'ben', nickname: 'Ben' };

    await Config.setString('account_info_new', JSON.stringify(ben));
    // The storage holds "ben", while both actions come from "ada": neither the rename nor the
    // sign-out may touch it.
    expect(await savedAfter(ada, rename, signOut)).toEqual(ben);
    // The sign-in replaces "ben". From then on the saved user is "ada", so the rename is saved as
    // well.
    expect(await savedAfter(guest, signIn, rename)).toEqual({ ...ada, nickname: 'New' });
    expect(await savedAfter(ada, signOut)).toEqual(guest);
    // The sign-in is queued last, so its record must be the one that remains.
    expect(await savedAfter(ada, signOut, signIn)).toEqual(ada);
  });
});

it.each([
  [{ nickname: 'Ada' }, 'Ada'],
  [
    { nickname: '', accounts: [{ account: 'a@mail.test', account_type: 'email' as const }] },
    'account_nickname_not_set_tip',
  ],
  [{ accounts: [] }, ''],
])('shows %j as "%s"', (account, name) => {
  // The translation function returns the identifier itself, so the second row expects the message
  // key. An empty nickname counts as none.
  expect(displayNickname({ isInitialized: true, ...account }, (id) => id)).toBe(name);
});
