/*
 * Turns the figures that a user enters for an order into decimals that fit the pair, or throws a
 * message for the user. Each parser first refuses an empty input, then rounds to the pair's
 * decimals, and only then compares with the limits, so the figure that was checked is the one
 * returned. Bounds of amounts and costs depend on the price as well as on the pair, which is why
 * those parsers take it as an argument.
 */
import {
  type DecimalInput,
  decimalText,
  type ExchangeSymbol,
  isNonZeroNumber,
  NumberCommonUtils,
  type SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { TradeErrorConstants } from '../errors/TradeErrorConstants';
import {
  getMaxAmount,
  getMaxCost,
  getMinAmount,
  getMinCost,
  type PairRules,
} from '../shared/orderLimits';

type InputFigure = string | number | null | undefined;

/**
 * A typed "0" isn't empty: it goes on to the limits, whose messages can name the bound.
 */
const isEmpty = (figure: InputFigure) => figure === '' || figure === null || figure === undefined;

/** Whether a price is below the minimum or above the maximum of its pair. */
function exceededPriceLimit(price: SafeDecimal, { limit }: PairRules): 'low' | 'high' | undefined {
  // A bound that is missing or 0 doesn't restrict the price. The comparisons are strict, so a
  // price equal to a bound is allowed.
  const { min, max } = limit?.price ?? {};
  if (isNonZeroNumber(min) && price.lessThan(min)) return 'low';
  if (isNonZeroNumber(max) && price.greaterThan(max)) return 'high';
  return undefined;
}

/**
 * Gives the form a yes or no by the same rounding and limits as `parsePriceSupportTrading`,
 * without throwing.
 */
export function checkPrice(price: InputFigure, symbol: PairRules): boolean {
  const rounded = NumberCommonUtils.formatterDecimal(price, symbol.precision);
  return !isEmpty(price) && exceededPriceLimit(rounded, symbol) === undefined;
}

/**
 * The `parse…` functions of this file return a figure as it will be sent, or throw the user's
 * message for the first check that fails.
 */
export function parsePriceSupportTrading(
  price: InputFigure,
  symbol: PairRules,
  str: Str,
): SafeDecimal {
  if (isEmpty(price)) throw TradeErrorConstants.inputPrice(str);
  const rounded = NumberCommonUtils.formatterDecimal(price, symbol.precision);
  const exceeded = exceededPriceLimit(rounded, symbol);
  // Read again only for the messages, since `exceededPriceLimit` tells which bound was broken but
  // not its value.
  const { min, max } = symbol.limit?.price ?? {};
  if (exceeded === 'low') throw TradeErrorConstants.priceTooLow(decimalText(min), str);
  if (exceeded === 'high') throw TradeErrorConstants.priceTooHigh(decimalText(max), str);
  // Rejects a price of 0 even for pairs without a minimum price.
  if (rounded.isZero()) throw TradeErrorConstants.inputPrice(str);
  return rounded;
}

export function parseAmountSupportTrading(
  amount: InputFigure,
  symbol: ExchangeSymbol,
  price: DecimalInput,
  str: Str,
): SafeDecimal {
  if (isEmpty(amount)) throw TradeErrorConstants.inputQuantity(str);
  const rounded = NumberCommonUtils.formatterDecimal(amount, symbol.amount);
  // Both bounds already include the cost limits at this price: a minimum cost of 5 at a price of
  // 25000 requires at least 0.0002 coins. They are undefined for a pair without limits.
  const min = getMinAmount(symbol, price);
  const max = getMaxAmount(symbol, price);
  const withCoin = (bound: number) => `${decimalText(bound)} ${symbol.baseDisplay}`;
  if (min !== undefined && rounded.lessThan(min)) {
    throw TradeErrorConstants.lowAmount(withCoin(min), str);
  }
  if (max !== undefined && rounded.greaterThan(max)) {
    throw str('trade_error_high_amount', { amount: withCoin(max) });
  }
  // Comes after the minimum, so that a pair with a minimum names it in the message. Without
  // limits, 0.000009 cut to five decimals would otherwise be returned as an order of 0.
  if (rounded.isZero()) throw TradeErrorConstants.inputQuantity(str);
  return rounded;
}

export function parseCostSupportTrading(
  cost: InputFigure,
  symbol: ExchangeSymbol,
  price: DecimalInput,
  str: Str,
): SafeDecimal {
  // A fixed text that doesn't pass through `str`, unlike the other messages.
  if (isEmpty(cost)) throw 'no cost';
  const rounded = NumberCommonUtils.formatterDecimal(cost, symbol.precision);
  // The cost bounds take in the amount limits too: at least 0.001 coins at a price of 20000 means
  // a cost of at least 20.
  const min = getMinCost(symbol, price);
  const max = getMaxCost(symbol, price);
  const withCoin = (bound: number) => `${decimalText(bound)} ${symbol.quote}`;
  if (min !== undefined && rounded.lessThan(min)) {
    throw TradeErrorConstants.lowCost(withCoin(min), str);
  }
  if (max !== undefined && rounded.greaterThan(max)) {
    throw str('trade_error_high_cost', { cost: withCoin(max) });
  }
  return rounded;
}
