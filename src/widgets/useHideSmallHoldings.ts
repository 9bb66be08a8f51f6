import { LocalStorageKey } from '../device/storageKeys';
import { useBooleanValue } from './storageHooks';

/** Returns whether the portfolio hides small holdings: true until the user switches this off. */
export const useHideSmallHoldings = () =>
  useBooleanValue(LocalStorageKey.KEY_HIDE_SMALL_HOLDINGS, true, true);
