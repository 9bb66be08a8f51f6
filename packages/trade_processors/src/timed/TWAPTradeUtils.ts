import { ExchangeOrderSide, NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { TradeErrorConstants } from '../errors/TradeErrorConstants';
import { TWAP_TRADE_TIME_INTERVAL } from './tradeInterval';

const { formatterDecimal, formatterDecimalToStr } = NumberCommonUtils;

/**
 * Returns the user's message for the first check that fails. `min`, `balance`, `decimals` and
 * `unit` belong to the quote coin for a purchase, and to the base coin for a sale.
 */
function checkLocalError(
  times: number,
  total: number,
  min: number,
  balance: number,
  decimals: number,
  unit: string,
  side: ExchangeOrderSide,
  $st: Str,
): string | undefined {
  if (!total) return TradeErrorConstants.inputInvest($st);
  const perTime = formatterDecimal(new SafeDecimal(total).div(times), decimals);
  const minPerTime = formatterDecimal(min, decimals, SafeDecimal.ROUND_CEIL);
  if (perTime.lessThan(minPerTime)) {
    if (side === ExchangeOrderSide.sell) {
      return $st('trading_twap_sell_quantity_low', { min: minPerTime.toFixed(), base: unit });
    }
    const minTotal = formatterDecimalToStr(minPerTime.mul(times), decimals, SafeDecimal.ROUND_CEIL);
    return $st('trading_twap_buy_quantity_low', {
      min: minPerTime.toFixed(),
      total: minTotal,
      quote: unit,
    });
  }
  if (total > balance) return TradeErrorConstants.balanceNotEnough($st);
  return undefined;
}

/** The number of trades in `duration`: one at the start, and one after each interval. */
const getTradeTimes = (duration: number): number =>
  formatterDecimal(new SafeDecimal(duration).div(TWAP_TRADE_TIME_INTERVAL).plus(1), 10).toNumber();

function getInvestPerTime(duration: number, total: number, decimals: number): number {
  const times = getTradeTimes(duration);
  return times ? formatterDecimal(new SafeDecimal(total).div(times), decimals).toNumber() : 0;
}

const useInvestPerTime = (duration: number, totalText: string, decimals: number): string => {
  const total = formatterDecimal(totalText, decimals).toNumber();
  return formatterDecimalToStr(getInvestPerTime(duration, total, decimals), decimals);
};

/** The error message under the form; "" while the field is empty. */
function useError(
  duration: number,
  totalText: string,
  min: number,
  balance: number,
  decimals: number,
  unit: string,
  side: ExchangeOrderSide,
  $st: Str,
): string | undefined {
  const total = formatterDecimal(totalText, decimals).toNumber();
  if (!total) return '';
  const times = getTradeTimes(duration);
  return checkLocalError(times, total, min, balance, decimals, unit, side, $st);
}

/** The checks of bots that spread one purchase or sale over equal slices of time. */
export const TWAPTradeUtils = {
  checkLocalError,
  getTradeTimes,
  getInvestPerTime,
  useInvestPerTime,
  useError,
} as const;
