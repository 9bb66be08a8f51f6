import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import type { BalanceItem } from '@kestrelvane/trade_lib';
import { useStn } from '@kestrelvane/ui_base';
import { useHideBalance } from '../../widgets/useHideBalance';
import { worthOf } from './keyBalances';

export const HIDDEN_FIGURE = '******';

/**
 * Returns a function that formats the total value of coins in the user's currency; "-" while the
 * coins aren't known.
 */
export const useWorthText = () => {
  const stn = useStn();
  const { exchangeRate, currency } = useExchangeRate();
  const [isHidden] = useHideBalance();
  return (coins: readonly BalanceItem[] | undefined): string => {
    const worth = coins ? stn(worthOf(coins).mul(exchangeRate)) : '-';
    return `${isHidden ? HIDDEN_FIGURE : worth} ${currency}`;
  };
};
