import { LocalStorageKey } from '../device/storageKeys';
import { useBooleanValue } from './storageHooks';

/**
 * Returns whether the user hides all balances. True until the setting has been read, so that hidden
 * balances never appear for a moment.
 */
export const useHideBalance = () => useBooleanValue(LocalStorageKey.KEY_HIDE_BALANCE, true);
