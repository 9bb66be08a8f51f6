import {
  type DecimalInput,
  type ExchangeSymbol,
  isNonZeroNumber,
  NumberCommonUtils,
  type SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { TradeErrorConstants } from '../errors/TradeErrorConstants';
import { decimalText } from '../shared/decimalText';
import {
  getMaxAmount,
  getMaxCost,
  getMinAmount,
  getMinCost,
  type PairRules,
} from '../shared/orderLimits';

type TypedFigure = string | number | null | undefined;

const isEmpty = (figure: TypedFigure) => figure === '' || figure === null || figure === undefined;

/** Whether the price breaks the lowest or the highest one of its pair. */
function brokenPriceLimit(price: SafeDecimal, { limit }: PairRules): 'low' | 'high' | undefined {
  const { min, max } = limit?.price ?? {};
  if (isNonZeroNumber(min) && price.lessThan(min)) return 'low';
  if (isNonZeroNumber(max) && price.greaterThan(max)) return 'high';
  return undefined;
}

export function checkPrice(price: TypedFigure, symbol: PairRules): boolean {
  const cut = NumberCommonUtils.formatterDecimal(price, symbol.precision);
  return !isEmpty(price) && brokenPriceLimit(cut, symbol) === undefined;
}

/** Each of these gives the figure as it will be sent, or throws the text of what is wrong with it. */
export function parsePriceSupportTrading(
  price: TypedFigure,
  symbol: PairRules,
  str: Str,
): SafeDecimal {
  if (isEmpty(price)) throw TradeErrorConstants.inputPrice(str);
  const cut = NumberCommonUtils.formatterDecimal(price, symbol.precision);
  const broken = brokenPriceLimit(cut, symbol);
  const { min, max } = symbol.limit?.price ?? {};
  if (broken === 'low') throw TradeErrorConstants.priceTooLow(decimalText(min), str);
  if (broken === 'high') throw TradeErrorConstants.priceTooHigh(decimalText(max), str);
  // Not every pair names a lowest price.
  if (cut.isZero()) throw TradeErrorConstants.inputPrice(str);
  return cut;
}

export function parseAmountSupportTrading(
  amount: TypedFigure,
  symbol: ExchangeSymbol,
  price: DecimalInput,
  str: Str,
): SafeDecimal {
  if (isEmpty(amount)) throw TradeErrorConstants.inputQuantity(str);
  const cut = NumberCommonUtils.formatterDecimal(amount, symbol.amount);
  const min = getMinAmount(symbol, price);
  const max = getMaxAmount(symbol, price);
  const withCoin = (bound: number) => `${decimalText(bound)} ${symbol.baseDisplay}`;
  if (min !== undefined && cut.lessThan(min)) {
    throw TradeErrorConstants.lowAmount(withCoin(min), str);
  }
  if (max !== undefined && cut.greaterThan(max)) {
    throw str('trade_error_high_amount', { amount: withCoin(max) });
  }
  if (cut.isZero()) throw TradeErrorConstants.inputQuantity(str);
  return cut;
}

export function parseCostSupportTrading(
  cost: TypedFigure,
  symbol: ExchangeSymbol,
  price: DecimalInput,
  str: Str,
): SafeDecimal {
  if (isEmpty(cost)) throw 'no cost';
  const cut = NumberCommonUtils.formatterDecimal(cost, symbol.precision);
  const min = getMinCost(symbol, price);
  const max = getMaxCost(symbol, price);
  const withCoin = (bound: number) => `${decimalText(bound)} ${symbol.quote}`;
  if (min !== undefined && cut.lessThan(min)) {
    throw TradeErrorConstants.lowCost(withCoin(min), str);
  }
  if (max !== undefined && cut.greaterThan(max)) {
    throw str('trade_error_high_cost', { cost: withCoin(max) });
  }
  return cut;
}
