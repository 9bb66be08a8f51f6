import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import { useStn } from '@kestrelvane/ui_base';
import type { TodayChange } from './totalBalanceFigures';

/** Formats amounts of US dollars in the user's currency. */
export function useDollarText() {
  const stn = useStn();
  const { currency, exchangeRate } = useExchangeRate();
  const amount = (dollars: SafeDecimal | number) => stn(new SafeDecimal(dollars).mul(exchangeRate));
  return {
    currency,
    amount,
    change: (dollars: number) => (dollars < 0 ? '' : '+') + amount(dollars),
  };
}

type DollarText = ReturnType<typeof useDollarText>;

/** Formats the change of a balance since midnight as "+12.30(+4.56%)"; "-" while it isn't known. */
export const changeText = (text: DollarText, today: TodayChange | undefined): string =>
  today ? `${text.change(today.change)}(${NumberCommonUtils.toPercent(today.percent)})` : '-';
