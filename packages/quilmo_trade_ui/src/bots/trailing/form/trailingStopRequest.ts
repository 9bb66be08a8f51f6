import {
  decimalText,
  type ExchangeSymbol,
  isNonZeroNumber,
  SafeDecimal,
  type TrailingStopLimitParam,
} from '@kestrelvane/trade_lib';
import {
  NumberTradeUtils,
  readTrailingPercent,
  SimpleTrading,
  TradeErrorConstants,
} from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

export interface TrailingStopInputs {
  /** The price at which the bot buys, or from which on a sale trails the price. */
  price: string;
  /** How far the price may fall from its highest before the bot sells, in per cent. */
  percent: string;
  quantity: string;
}

const trailingFraction = ({ percent }: TrailingStopInputs) => SafeDecimal.div(percent, 100);

/**
 * The minimum quantity of an order. The bot may sell below the trigger price, by up to the trailing
 * distance, and must reach the exchange's minimum order there, too.
 */
export const minQuantity = (inputs: TrailingStopInputs, symbol: ExchangeSymbol): number => {
  if (!isNonZeroNumber(inputs.price)) return 0;
  const lowest = SafeDecimal.sub(1, trailingFraction(inputs)).mul(inputs.price);
  return SimpleTrading.getMinAmount(symbol, lowest) ?? 0;
};

const { toPriceBySymbol, toAmountBySymbol } = NumberTradeUtils;

/** Throws the user's message if the trailing distance is missing or the bot could never sell. */
const readTrailingDistance = (inputs: TrailingStopInputs, $st: Str): string => {
  const fraction = trailingFraction(inputs);
  if (fraction.isZero()) throw TradeErrorConstants.inputTrailingPercent($st);
  return readTrailingPercent(fraction, $st);
};

type UncheckedParams = Omit<TrailingStopLimitParam, 'trailing_percentage'>;

const buildParams = (
  inputs: TrailingStopInputs,
  { symbol, tradeAPI }: BaseTradingProps,
): UncheckedParams => ({
  base: symbol.base,
  quote: symbol.quote,
  type: 'trailing_stop',
  buy: '0',
  trigger: toPriceBySymbol(tradeAPI, inputs.price, symbol),
  amount: toAmountBySymbol(tradeAPI, inputs.quantity, symbol),
  tickerPrice: '0',
  loss_stop: '0',
});

const checkMinQuantity = (
  inputs: TrailingStopInputs,
  { amount }: UncheckedParams,
  { symbol, $st }: BaseTradingProps,
) => {
  const minAmount = minQuantity(inputs, symbol);
  if (new SafeDecimal(amount).greaterThanOrEqualTo(minAmount)) return;
  const minText = `${decimalText(minAmount)} ${symbol.baseDisplay}`;
  throw TradeErrorConstants.lowAmount(minText, $st);
};

/**
 * Builds the request of a bot that buys the coins first. Throws the text of the first check that
 * fails.
 */
export const getBuyRequest = (
  inputs: TrailingStopInputs,
  form: BaseTradingProps,
): TrailingStopLimitParam => {
  const { $st, symbol, balance } = form;
  const params = buildParams(inputs, form);
  if (!isNonZeroNumber(params.trigger)) throw TradeErrorConstants.inputPrice($st);
  const trailing_percentage = readTrailingDistance(inputs, $st);
  if (!isNonZeroNumber(params.amount)) throw TradeErrorConstants.inputQuantity($st);
  const cost = SafeDecimal.mul(params.trigger, params.amount);
  const roundedCost = cost.toDecimalPlaces(symbol.precision, SafeDecimal.ROUND_DOWN);
  if (roundedCost.greaterThan(balance.quoteAvailable)) {
    throw TradeErrorConstants.balanceNotEnough($st);
  }
  checkMinQuantity(inputs, params, form);
  return { ...params, buy: params.trigger, trailing_percentage };
};

/**
 * Builds the request of a bot that sells the user's coins. Throws the text of the first check that
 * fails.
 */
export const getSellRequest = (
  inputs: TrailingStopInputs,
  form: BaseTradingProps,
): TrailingStopLimitParam => {
  const { $st, symbol, balance } = form;
  const params = buildParams(inputs, form);
  SimpleTrading.parseAmountSupportTrading(inputs.quantity, symbol, undefined, $st);
  if (!isNonZeroNumber(params.trigger)) throw TradeErrorConstants.inputTriggerPrice($st);
  const trailing_percentage = readTrailingDistance(inputs, $st);
  if (!isNonZeroNumber(params.amount)) throw TradeErrorConstants.inputQuantity($st);
  if (new SafeDecimal(params.amount).greaterThan(balance.baseAvailable)) {
    throw TradeErrorConstants.balanceNotEnough($st);
  }
  checkMinQuantity(inputs, params, form);
  return { ...params, trailing_percentage };
};
