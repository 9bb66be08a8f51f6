/*
 * Follows a user's list of keys from the device cache into the store, and checks at which step the
 * hook turns true. Each test signs in, then writes a list to the cache; where
 * `updateKeyInfoListFromLocal` runs afterwards, the list reaches the store as well.
 */
import { act, renderHook } from '@testing-library/react';
import { expect, it } from 'vitest';
import { LocalCache } from '../device/LocalCache';
import { InApp } from '../start/__fixtures__/InApp';
import { settle, startApp } from '../start/__fixtures__/phone';
import { dispatch } from '../store/dispatch';
import { updateKeyInfoListFromLocal } from './keyInfoList';
import { useAreKeysKnown } from './useAreKeysKnown';

/** Signs in, and waits until the device's stored keys of the user have been read. */
async function signIn(userId: string) {
  startApp();
  await settle();
  dispatch('type_account_sign_in', { userId });
  await updateKeyInfoListFromLocal(userId);
}

const watch = () => renderHook(useAreKeysKnown, { wrapper: InApp }).result;

it('is false on a new device until the server has sent the list of keys', async () => {
  await signIn('new');
  const isKnown = watch();
  // Gives the hook's asynchronous look at the stored list time to finish, so that a wrong true
  // would show up in the next line.
  await act(settle);
  expect(isKnown.current).toBe(false);
  LocalCache.set('key_list_new', { data: [] });
  await act(() => updateKeyInfoListFromLocal('new'));
  expect(isKnown.current).toBe(true);
});

/** Stores a list of keys on the device, but doesn't update the store yet. */
const receiveKeys = (userId: string, ...exchanges: string[]) =>
  LocalCache.set(`key_list_${userId}`, {
    data: exchanges.map((exchange) => ({ exchange, key_id: exchange })),
  });

it('is false until the received keys are in the store', async () => {
  await signIn('trader');
  receiveKeys('trader', 'kucoin');
  const isKnown = watch();
  await act(settle);
  expect(isKnown.current).toBe(false);
  await act(() => updateKeyInfoListFromLocal('trader'));
  expect(isKnown.current).toBe(true);
});

it("is true for a user whose only key is the hidden one of the operator's exchange", async () => {
  await signIn('beginner');
  // The store isn't updated after this, so its own list stays empty. The true has to come from the
  // stored list, where the hidden key must count as none.
  receiveKeys('beginner', 'quilmo.v2');
  const isKnown = watch();
  await act(settle);
  expect(isKnown.current).toBe(true);
});
