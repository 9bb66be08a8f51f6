/*
 * Checks the form of an infinity grid and turns the outcome of a balance check into a message. The
 * input checks share one range for the profit per grid, from twice the fee rate up to `MAX_RATE`,
 * both ends included. They stop at the first problem and return its text, or an empty string if
 * they find none. The response of `checkBalanceEnough` goes through `translateIGErr`, which has a
 * text for each outcome, even for codes it doesn't know.
 */
import {
  type DecimalInput,
  type ExchangeSymbol,
  formatPercent,
  type IGBalanceNeed,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { TradeErrorConstants } from '../errors/TradeErrorConstants';
import { checkBalanceEnough, MAX_RATE, useIGAIStrategy, useMinInvest } from './infinityService';

const { formatterDecimal, formatterDecimalToStr } = NumberCommonUtils;

/** The lowest profit per grid that pays for the fees: each grid buys and sells. */
const minRateOf = (feeRate: DecimalInput) => new SafeDecimal(feeRate).mul(2);

/** Whether a profit per grid is neither below the fees nor above the maximum. */
const isRateInRange = (rate: DecimalInput, feeRate: DecimalInput): boolean =>
  minRateOf(feeRate).lessThanOrEqualTo(rate) && new SafeDecimal(rate).lessThanOrEqualTo(MAX_RATE);

/** The message for a profit per grid that is out of range. */
export const rateRangeError = (
  rate: DecimalInput,
  feeRate: DecimalInput,
  $st: Str,
): string | undefined =>
  isRateInRange(rate, feeRate)
    ? undefined
    : TradeErrorConstants.igTradingRateRangeWrong(formatPercent(minRateOf(feeRate)), $st);

function checkCreateParams(
  symbol: ExchangeSymbol,
  investText: string,
  bottom: string,
  rate: number,
  balance: number,
  feeRate: number,
  _minInvest: unknown,
  $st: Str,
): string {
  // The price is tested at the symbol's precision, so one that becomes 0 there counts as not
  // entered.
  if (formatterDecimal(bottom, symbol.precision).isZero()) return TradeErrorConstants.inputLow($st);
  // Must come before the range check, which would report a rate of 0 as out of range instead of
  // missing.
  if (!rate) return TradeErrorConstants.inputGridPerProfitRate($st);
  const invest = formatterDecimal(investText, symbol.precision);
  if (invest.isZero()) return TradeErrorConstants.inputInvest($st);
  // With a fee rate of 0.0008 the lowest rate is 0.0016, so 0.0015 fails with a minimum of 0.16%.
  // A rate above the maximum gets the same text.
  const rangeError = rateRangeError(rate, feeRate, $st);
  if (rangeError !== undefined) return rangeError;
  // Investing exactly the whole balance is allowed.
  return invest.greaterThan(balance) ? TradeErrorConstants.balanceNotEnough($st) : '';
}

/**
 * Unlike `checkCreateParams`, this reports no empty fields: a missing rate or investment gives an
 * empty string.
 */
function useCreateOrderError(
  symbol: ExchangeSymbol,
  _bottom: string,
  rate: number,
  investText: string,
  minInvest: number,
  feeRate: number,
  $st: Str,
): string {
  const rangeError = rate ? rateRangeError(rate, feeRate, $st) : undefined;
  if (rangeError !== undefined) return rangeError;
  const invest = formatterDecimal(investText, symbol.precision);
  // A `minInvest` of 0 means that the minimum isn't known yet, so nothing is compared with it.
  return !invest.isZero() && minInvest && invest.lessThan(minInvest)
    ? $st('IG_INSUFFICIENT_INVEST_ERROR', { min: minInvest })
    : '';
}

function translateIGErr(
  result: IGBalanceNeed,
  { quote, precision }: ExchangeSymbol,
  _tradeAPI: unknown,
  $st: Str,
): string {
  switch (result.code) {
    case 'BAD_STRATEGY_PARAMETERS':
      return $st('BAD_STRATEGY_PARAMETERS');
    case 'INSUFFICIENT_INVEST': {
      // Rounded up, because a minimum rounded down would still be refused: at two decimals, 30.001
      // becomes 30.01.
      const min = formatterDecimal(result.invest_min, precision, SafeDecimal.ROUND_CEIL);
      return $st('IG_INSUFFICIENT_INVEST_ERROR', {
        min: min.isZero() ? 'unknown' : `${min.toFixed()} ${quote}`,
      });
    }
    case 'INSUFFICIENT_FUNDS': {
      // The needed funds are given in quote coins: 0.3 base coins at a price of 100 plus 30 quote
      // coins make 60.
      const worth = new SafeDecimal(result.base_allocate)
        .mul(result.price)
        .plus(result.quote_allocate);
      return $st('IG_INSUFFICIENT_FUNDS_ERROR', {
        min: `${formatterDecimalToStr(worth, precision)} ${quote}`,
      });
    }
    case 'BAD_BALANCE_ORDER':
      return $st('IG_BAD_BALANCE_ORDER');
    case 'NO_PRICE':
      return $st('trade_create_order_get_price_failed');
    case 'OUT_OF_BOUNDS':
      return $st('ig_trading_out_of_bounds_error');
    case 'NO_ORDER_BOOK':
      return $st('trade_create_order_get_order_book_failed');
    case 'UNKNOWN_ERROR':
      return TradeErrorConstants.gridUnknownError($st);
    default:
      // Keeps the unknown code in the message, or the whole response if it has no code.
      return `${TradeErrorConstants.gridUnknownError($st)}: ${result.code || JSON.stringify(result)}`;
  }
}

export const IGTradeUtils = {
  useIGAIStrategy,
  checkBalanceEnough,
  useMinInvest,
  minRateOf,
  isRateInRange,
  checkCreateParams,
  useCreateOrderError,
  translateIGErr,
} as const;
