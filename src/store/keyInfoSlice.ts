import { PushAnalyticsUtils } from '../device/PushAnalyticsUtils';
import type { AppAction } from './AppAction';
import { TYPE_KEY_INFO_LIST_UPDATE } from './actionTypes';
import { afterDispatch } from './dispatch';
import { useAppSelector } from './useAppSelector';

/** One imported exchange API key. The key itself stays in the operator's vault. */
export interface KeyInfo {
  exchange: string;
  key_id: string;
  /** The name that the user has given to the key; may be empty. */
  alias: string;
  /** The key's number among the user's keys of the same exchange, from 1. */
  exchangeIndex: number;
  /** True when the exchange no longer accepts the key. */
  isExpired: boolean;
}

export interface KeyInfoList {
  isInitialized: boolean;
  /** The id of the user whose keys these are; empty when nobody is signed in. */
  userId: string;
  keyInfos: KeyInfo[];
}

export function keyInfoListReducer(
  state: KeyInfoList = { isInitialized: false, userId: '', keyInfos: [] },
  action: AppAction,
): KeyInfoList {
  if (action.type !== TYPE_KEY_INFO_LIST_UPDATE) return state;
  const { userId, keyInfos } = action.data;
  afterDispatch(() => PushAnalyticsUtils.shared.updateApiCount(keyInfos.length));
  // Screens fetch all balances again for a new array.
  const hasChanged = JSON.stringify(keyInfos) !== JSON.stringify(state.keyInfos);
  return { userId, keyInfos: hasChanged ? keyInfos : state.keyInfos, isInitialized: true };
}

export const useKeyInfoList = () => useAppSelector((state) => state.keyInfoList);
