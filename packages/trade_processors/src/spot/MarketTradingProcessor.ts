import {
  type CreateOrderRequest,
  decimalText,
  ExchangeID,
  ExchangeOrderSide,
  ExchangeOrderType,
  type ExchangeSymbol,
  isNonZeroNumber,
  MARKET_ORDER_SUPPORT_DESC,
  NumberCommonUtils,
  SafeDecimal,
  type SymbolRange,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { TradeErrorConstants } from '../errors/TradeErrorConstants';
import { checkLeverageQuota, type LeverageCoinInfo } from '../shared/leverageQuota';
import { enterableRange, getMaxAmount, getMinAmount } from '../shared/orderLimits';
import { toOrderPrice } from '../shared/toOrderPrice';
import {
  queryBuyMaxAmountToAdvice,
  querySellMaxAmountToAdvice,
  queryWarningMaxAmount,
} from './bookDepth';
import { costDecimalsOf } from './costDecimals';

const { formatterDecimal, formatterDecimalToStr } = NumberCommonUtils;
const { buy, sell } = ExchangeOrderSide;

/**
 * How far beyond the price a limit order is placed, as a fraction, so that it is filled at once.
 */
const PRICE_MARGIN = 0.05;

export interface MarketTradingUserParams {
  market: string;
  symbol: ExchangeSymbol;
  side: ExchangeOrderSide;
  /** The amount in base coins, or the cost in quote coins if `tradeType` is "cost". */
  quantity: string;
  baseTotalBalance: number;
  orderType: typeof ExchangeOrderType.market | typeof ExchangeOrderType.limit;
  tradeType: 'buy' | 'sell' | 'cost';
  baseBalance: string;
  quoteBalance: string;
  curPrice: string;
  leverageCoinInfo?: LeverageCoinInfo;
}

/**
 * Returns the order type for an exchange. Those without market orders get a limit order, which is
 * filled at once.
 */
const orderTypeOf = (market: string): MarketTradingUserParams['orderType'] =>
  MARKET_ORDER_SUPPORT_DESC[market]?.support.includes(ExchangeOrderType.market)
    ? ExchangeOrderType.market
    : ExchangeOrderType.limit;

function tradeTypeOf(market: string, side: ExchangeOrderSide) {
  return market === ExchangeID.QUILMOV2 && side === buy ? 'cost' : side;
}

interface MarketTradingInputs {
  market: string;
  symbol: ExchangeSymbol;
  side: ExchangeOrderSide;
  quantity: string;
  balance: {
    baseAvailable: number | string;
    quoteAvailable: number | string;
    baseTotalBalance: number;
  };
  latestPrice: string;
}

export function marketTradingParams({
  market,
  symbol,
  side,
  quantity,
  balance,
  latestPrice,
}: MarketTradingInputs): MarketTradingUserParams {
  const orderType = orderTypeOf(market);
  const tradeType = tradeTypeOf(market, side);
  const quoteDecimals = tradeType === 'cost' ? costDecimalsOf(symbol) : symbol.precision;
  const margin = side === buy ? 1 + PRICE_MARGIN : 1 - PRICE_MARGIN;
  const price = SafeDecimal.mul(latestPrice, orderType === ExchangeOrderType.market ? 1 : margin);
  return {
    market,
    symbol,
    side,
    quantity,
    baseTotalBalance: balance.baseTotalBalance,
    orderType,
    tradeType,
    baseBalance: formatterDecimalToStr(balance.baseAvailable, symbol.amount),
    quoteBalance: formatterDecimalToStr(balance.quoteAvailable, quoteDecimals),
    curPrice: toOrderPrice(price, symbol),
  };
}

const useUserParams = (
  market: string,
  symbol: ExchangeSymbol,
  baseAvailable: number | string,
  quoteAvailable: number | string,
  side: ExchangeOrderSide,
  quantity: string,
  baseTotalBalance: number,
  latestPrice: string,
): MarketTradingUserParams => {
  const balance = { baseAvailable, quoteAvailable, baseTotalBalance };
  return marketTradingParams({ market, symbol, side, quantity, balance, latestPrice });
};

function checkBalance(params: MarketTradingUserParams, str: Str): void {
  const { tradeType, quantity, baseBalance, quoteBalance, curPrice } = params;
  const spent =
    tradeType === 'buy' ? SafeDecimal.mul(quantity, curPrice) : new SafeDecimal(quantity);
  if (spent.greaterThan(tradeType === 'sell' ? baseBalance : quoteBalance)) {
    throw TradeErrorConstants.balanceNotEnough(str);
  }
  if (tradeType === 'cost') {
    const { leverageCoinInfo, baseTotalBalance } = params;
    checkLeverageQuota({ leverageCoinInfo, baseTotalBalance }, spent, curPrice, str);
  }
}

/**
 * Checks an amount or a cost. Throws the user's message for the bound that it violates; a bound of
 * 0 means no bound.
 */
function checkRange(
  figure: SafeDecimal,
  { min, max }: SymbolRange,
  tooHigh: (bound: string) => string,
  tooLow: (bound: string) => string,
): void {
  if (isNonZeroNumber(max) && figure.greaterThan(max)) throw tooHigh(decimalText(max));
  if (isNonZeroNumber(min) && figure.lessThan(min)) throw tooLow(decimalText(min));
}

const checkAmount = (amount: SafeDecimal, range: SymbolRange, str: Str): void =>
  checkRange(
    amount,
    range,
    (bound) => str('trade_error_high_amount', { amount: bound }),
    (bound) => TradeErrorConstants.lowAmount(bound, str),
  );

const checkCost = (cost: SafeDecimal, range: SymbolRange, str: Str): void =>
  checkRange(
    cost,
    range,
    (bound) => str('trade_error_high_cost', { cost: bound }),
    (bound) => TradeErrorConstants.lowCost(bound, str),
  );

/**
 * Builds a market order for the operator's own exchange, which expects the cost of a purchase but
 * the amount of a sale.
 */
function ownExchangeOrder(params: MarketTradingUserParams, str: Str): CreateOrderRequest {
  const { symbol, side, quantity } = params;
  const { base, quote, limit } = symbol;
  const order = { type: ExchangeOrderType.market, base, quote, side };
  if (side === sell) {
    const amount = formatterDecimal(quantity, symbol.amount);
    checkAmount(amount, enterableRange(limit?.dumping, symbol.amount), str);
    if (!isNonZeroNumber(amount)) throw TradeErrorConstants.inputQuantity(str);
    return { marketParam: { ...order, amount: amount.toFixed() } };
  }
  const costDecimals = costDecimalsOf(symbol);
  const cost = formatterDecimal(quantity, costDecimals);
  checkCost(cost, enterableRange(limit?.spending, costDecimals), str);
  if (!isNonZeroNumber(cost)) throw TradeErrorConstants.inputInvest(str);
  return { marketParam: { ...order, spending: cost.toFixed() } };
}

function getCreateOrderRequest(params: MarketTradingUserParams, str: Str): CreateOrderRequest {
  const { market, symbol, side, quantity, curPrice, orderType } = params;
  checkBalance(params, str);
  if (market === ExchangeID.QUILMOV2) return ownExchangeOrder(params, str);
  // Rejects limit orders while the price is unknown: a sale at a limit of 0 would take any price.
  if (orderType === ExchangeOrderType.limit && !isNonZeroNumber(curPrice)) {
    throw str('trade_query_ticker_error');
  }

  const amount = new SafeDecimal(quantity);
  const range = { min: getMinAmount(symbol, curPrice), max: getMaxAmount(symbol, curPrice) };
  checkAmount(amount, range, str);
  if (!isNonZeroNumber(amount)) throw TradeErrorConstants.inputQuantity(str);
  const { base, quote } = symbol;
  const price = Number(curPrice);
  return { customParam: { base, quote, side, type: orderType, price, amount: amount.toNumber() } };
}

/** Orders that buy or sell at once, by a market order or by a limit order. */
export const MarketTradingProcessor = {
  useUserParams,
  getCreateOrderRequest,
  queryBuyMaxAmountToAdvice,
  querySellMaxAmountToAdvice,
  queryWarningMaxAmount,
} as const;
