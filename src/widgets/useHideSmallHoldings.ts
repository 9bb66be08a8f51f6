import { LocalStorageKey } from '../device/storageKeys';
import { useBooleanValue } from './storageHooks';

/** Whether the portfolio hides small holdings. True until the user switches this off. */
export const useHideSmallHoldings = () =>
  useBooleanValue(LocalStorageKey.KEY_HIDE_SMALL_HOLDINGS, true, true);
