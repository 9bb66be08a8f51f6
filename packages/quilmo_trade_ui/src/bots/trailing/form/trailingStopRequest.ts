import {
  type ExchangeSymbol,
  isNonZeroNumber,
  SafeDecimal,
  type TrailingStopLimitParam,
} from '@kestrelvane/trade_lib';
import {
  NumberTradeUtils,
  SimpleTrading,
  TradeErrorConstants,
} from '@kestrelvane/trade_processors';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

/** What stands in the fields of one variant. */
export interface TrailingStopInputs {
  /** At which the bot buys, or from which on the sale trails the price. */
  price: string;
  /** How far the price may fall from its highest, in per cent. */
  percent: string;
  quantity: string;
}

const fractionOf = ({ percent }: TrailingStopInputs) => SafeDecimal.div(percent, 100);

/**
 * The sale may happen as far below the trigger price as the trailing distance, and must reach the
 * minimum order there.
 */
export const minQuantity = (inputs: TrailingStopInputs, symbol: ExchangeSymbol): number => {
  if (!isNonZeroNumber(inputs.price)) return 0;
  const lowest = SafeDecimal.sub(1, fractionOf(inputs)).mul(inputs.price);
  return SimpleTrading.getMinAmount(symbol, lowest) ?? 0;
};

const { toPriceBySymbol, toAmountBySymbol } = NumberTradeUtils;

const blockOf = (
  inputs: TrailingStopInputs,
  { symbol, tradeAPI }: BaseTradingProps,
): TrailingStopLimitParam => ({
  base: symbol.base,
  quote: symbol.quote,
  type: 'trailing_stop',
  buy: '0',
  trigger: toPriceBySymbol(tradeAPI, inputs.price, symbol),
  amount: toAmountBySymbol(tradeAPI, inputs.quantity, symbol),
  tickerPrice: '0',
  trailing_percentage: fractionOf(inputs).toFixed(),
  loss_stop: '0',
});

const checkLeast = (
  inputs: TrailingStopInputs,
  { amount }: TrailingStopLimitParam,
  { symbol, $st }: BaseTradingProps,
) => {
  const least = minQuantity(inputs, symbol);
  if (new SafeDecimal(amount).greaterThanOrEqualTo(least)) return;
  const bound = `${new SafeDecimal(least).toFixed()} ${symbol.baseDisplay}`;
  throw TradeErrorConstants.lowAmount(bound, $st);
};

/** Buys first. Throws the text of the first check that fails. */
export const getBuyRequest = (
  inputs: TrailingStopInputs,
  form: BaseTradingProps,
): TrailingStopLimitParam => {
  const { $st, symbol, balance } = form;
  const block = blockOf(inputs, form);
  if (!isNonZeroNumber(block.trigger)) throw TradeErrorConstants.inputPrice($st);
  if (fractionOf(inputs).isZero()) throw TradeErrorConstants.inputTrailingPercent($st);
  if (!isNonZeroNumber(block.amount)) throw TradeErrorConstants.inputQuantity($st);
  const cost = SafeDecimal.mul(block.trigger, block.amount);
  if (
    cost
      .toDecimalPlaces(symbol.precision, SafeDecimal.ROUND_DOWN)
      .greaterThan(balance.quoteAvailable)
  ) {
    throw TradeErrorConstants.balanceNotEnough($st);
  }
  checkLeast(inputs, block, form);
  return { ...block, buy: block.trigger };
};

/** Sells what the user holds. Throws the text of the first check that fails. */
export const getSellRequest = (
  inputs: TrailingStopInputs,
  form: BaseTradingProps,
): TrailingStopLimitParam => {
  const { $st, symbol, balance } = form;
  const block = blockOf(inputs, form);
  SimpleTrading.parseAmountSupportTrading(inputs.quantity, symbol, undefined, $st);
  if (!isNonZeroNumber(block.trigger)) throw TradeErrorConstants.inputTriggerPrice($st);
  if (fractionOf(inputs).isZero()) throw TradeErrorConstants.inputTrailingPercent($st);
  if (!isNonZeroNumber(block.amount)) throw TradeErrorConstants.inputQuantity($st);
  if (new SafeDecimal(block.amount).greaterThan(balance.baseAvailable)) {
    throw TradeErrorConstants.balanceNotEnough($st);
  }
  checkLeast(inputs, block, form);
  return block;
};
