import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import type { BalanceItem } from '@kestrelvane/trade_lib';
import { useStn } from '@kestrelvane/ui_base';
import { LocalStorageKey } from '../device/storageKeys';
import { useBooleanValue } from '../widgets/storageHooks';
import { worthOf } from './keyBalances';

/** Stands for every figure that the user has hidden from other eyes. */
export const HIDDEN_FIGURE = '******';

/** Writes what coins are worth in the user's currency; "-" while they aren't known. */
export const useWorthText = () => {
  const stn = useStn();
  const { exchangeRate, currency } = useExchangeRate();
  // Hidden until it is known that they may be seen.
  const [isHidden] = useBooleanValue(LocalStorageKey.KEY_HIDE_BALANCE, true);
  return (coins: readonly BalanceItem[] | undefined): string => {
    const worth = coins ? stn(worthOf(coins).mul(exchangeRate)) : '-';
    return `${isHidden ? HIDDEN_FIGURE : worth} ${currency}`;
  };
};
