/*
 * Keeps the user's exchange keys in the store and reports their number to the push analytics after
 * each update.
 */
import { PushAnalyticsUtils } from '../device/PushAnalyticsUtils';
import type { AppAction } from './AppAction';
import type { KeyInfoList } from './AppStoreState';
import { TYPE_KEY_INFO_LIST_UPDATE } from './actionTypes';
import { afterDispatch } from './dispatch';
import { useAppSelector } from './useAppSelector';

export function keyInfoListReducer(
  state: KeyInfoList = { isInitialized: false, userId: '', keyInfos: [] },
  action: AppAction,
): KeyInfoList {
  if (action.type !== TYPE_KEY_INFO_LIST_UPDATE) return state;
  const { userId, keyInfos } = action.data;
  afterDispatch(() => PushAnalyticsUtils.shared.updateApiCount(keyInfos.length));
  // Screens fetch all balances again for a new array.
  const hasChanged = JSON.stringify(keyInfos) !== JSON.stringify(state.keyInfos);
  // An update with equal keys still sets `userId` and `isInitialized`, but keeps the old array, so
  // selectors of `keyInfos` see no change.
  return { userId, keyInfos: hasChanged ? keyInfos : state.keyInfos, isInitialized: true };
}

export const useKeyInfoList = () => useAppSelector((state) => state.keyInfoList);
