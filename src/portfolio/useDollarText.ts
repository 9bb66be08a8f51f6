import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import { useStn } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import type { TodayChange } from './totalBalanceFigures';

/** Writes US dollars in the currency that the user reads. */
export function useDollarText() {
  const stn = useStn();
  const { currency, exchangeRate } = useExchangeRate();
  return useMemo(() => {
    const amount = (dollars: SafeDecimal | number) =>
      stn(new SafeDecimal(dollars).mul(exchangeRate));
    return {
      currency,
      amount,
      /** What has been won gets a sign too. */
      change: (dollars: number) => (dollars < 0 ? '' : '+') + amount(dollars),
    };
  }, [stn, currency, exchangeRate]);
}

type DollarText = ReturnType<typeof useDollarText>;

/** How a coin or a key has done since midnight, in one line; "-" while that isn't known. */
export const changeLine = (text: DollarText, today: TodayChange | undefined): string =>
  today ? `${text.change(today.change)}(${NumberCommonUtils.toPercent(today.percent)})` : '-';
