import { PushAnalyticsUtils } from '../device/PushAnalyticsUtils';
import type { AppAction } from './AppAction';
import { TYPE_KEY_INFO_LIST_UPDATE } from './actionTypes';
import { afterDispatch } from './dispatch';
import { useAppSelector } from './useAppSelector';

/** One imported exchange API key. The key itself stays in the operator's vault. */
export interface KeyInfo {
  exchange: string;
  /** The key's id, for the servers and everywhere in the app. */
  key_id: string;
  /** The user's own name for it; may be empty. */
  alias: string;
  /** Numbers the user's keys of one exchange, from 1. */
  exchangeIndex: number;
  /** True when the exchange no longer accepts the key. */
  isExpired: boolean;
}

export interface KeyInfoList {
  isInitialized: boolean;
  /** Empty when nobody is signed in. */
  userId: string;
  keyInfos: KeyInfo[];
}

export function keyInfoListReducer(
  state: KeyInfoList = { isInitialized: false, userId: '', keyInfos: [] },
  action: AppAction,
): KeyInfoList {
  if (action.type !== TYPE_KEY_INFO_LIST_UPDATE) return state;
  const { keyInfos } = action.data;
  afterDispatch(() => PushAnalyticsUtils.shared.updateApiCount(keyInfos.length));
  return { ...action.data, isInitialized: true };
}

export const useKeyInfoList = () => useAppSelector((state) => state.keyInfoList);
