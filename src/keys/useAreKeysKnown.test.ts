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
  await act(settle);
  expect(isKnown.current).toBe(false);
  LocalCache.set('key_list_new', { data: [] });
  await act(() => updateKeyInfoListFromLocal('new'));
  expect(isKnown.current).toBe(true);
});
