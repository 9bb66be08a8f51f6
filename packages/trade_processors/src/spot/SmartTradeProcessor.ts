import {
  decimalText,
  ExchangeOrderSide,
  type ExchangeSymbol,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
  type SmartTradeParams,
  SmartTradeType,
  type Ticker,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { TradeErrorConstants } from '../errors/TradeErrorConstants';
import { emptyFields } from '../shared/emptyFields';
import type { EditSource, InvestState } from '../shared/InvestState';
import { investStateOf } from '../shared/investStateOf';
import { getMinAmount } from '../shared/orderLimits';
import { TextAndSliderSyncTool } from '../textAndSlider/TextAndSliderSyncTool';
import { checkPrice, parseAmountSupportTrading } from './parseOrderFigures';

const { formatterDecimalToStr } = NumberCommonUtils;

/**
 * Factor for the minimum amount of a purchase. The price may fall before the sale, which has a
 * minimum, too.
 */
const RESERVE = 1.05;

export interface SmartTradeUserParams {
  price: string;
  trigglePrice: string;
  stopLoss: string;
  enableTrailingStop: boolean;
  symbol: ExchangeSymbol;
  orderType: SmartTradeParams['type'];
  /**
   * The maximum trailing distance as a fraction. With a larger one, the bot could sell below its
   * purchase price.
   */
  maxTrailingPercent: string;
  trailingPercentText: string;
  trailingPercentSlider: number | undefined;
  balance: string;
  amount: string;
  amountPercent: number | undefined;
  minAmount: string;
  /** The maximum amount of the purchase; "" while it is unknown. */
  maxAmount: string;
  /** The cost of the purchase, in quote coins. */
  volume: string;
  /**
   * Whether the amount is too small or too large. The bounds `min` and `max` contain the name of
   * the coin: "0.01(BTC)".
   */
  amountState: InvestState;
  emptyErrors: string[];
}

function maxTrailingPercentOf(price: string, trigger: string): string {
  if (![price, trigger].every(isNonZeroNumber)) return '0';
  const profit = SafeDecimal.sub(trigger, price);
  return profit.greaterThan(0) ? formatterDecimalToStr(profit.div(trigger), 2) : '0';
}

function minAmountOf(symbol: ExchangeSymbol, price: string, stopLoss: string): string {
  const lowestPrice = isNonZeroNumber(stopLoss) ? stopLoss : price;
  const minAmount = SafeDecimal.max(symbol.limit?.dumping?.min, getMinAmount(symbol, lowestPrice));
  return formatterDecimalToStr(minAmount.mul(RESERVE), symbol.amount, SafeDecimal.ROUND_CEIL);
}

/** The amount that the balance can buy, within the limits for one purchase and one sale. */
function maxAmountOf({ limit, amount }: ExchangeSymbol, price: string, balance: string): string {
  const bounds = [limit?.dumping?.max, limit?.amount?.max].filter(isNonZeroNumber);
  return formatterDecimalToStr(SafeDecimal.min(SafeDecimal.div(balance, price), ...bounds), amount);
}

function amountStateOf(
  amount: string,
  min: string,
  max: string,
  { baseDisplay }: ExchangeSymbol,
): InvestState {
  const withCoin = (bound: string) => (bound ? `${bound}(${baseDisplay})` : '');
  return {
    state: max ? investStateOf(amount, min, max).state : 'normal',
    min: withCoin(min),
    max: withCoin(max),
  };
}

function useUserParams(
  price: string,
  /** The price at which the bot takes the profit, or begins to trail the price. */
  trigglePrice: string,
  amountText: string,
  amountSlider: number,
  enableTrailingStop: boolean,
  amountSource: EditSource,
  /** The trailing distance in percent: "1" is 1 %. */
  trailingText: string,
  /** The trailing distance as a fraction: 0.01 is 1 %. */
  trailingSlider: number,
  trailingSource: EditSource,
  stopLoss: string,
  quoteBalance: number | string,
  symbol: ExchangeSymbol,
  orderType: SmartTradeParams['type'],
): SmartTradeUserParams {
  const maxTrailingPercent = maxTrailingPercentOf(price, trigglePrice);
  const trailing = TextAndSliderSyncTool.useTextAndSlider(
    trailingSource,
    trailingText,
    trailingSlider,
    0,
    Number(maxTrailingPercent),
    true,
    0,
  );
  const [trailingPercentText, trailingPercentSlider] = enableTrailingStop ? trailing : ['', 0];

  const balance = formatterDecimalToStr(quoteBalance, symbol.precision);
  const [amount, amountPercent] = TextAndSliderSyncTool.useInvestAndInvestPercent(
    amountSource,
    price,
    amountText,
    amountSlider,
    ExchangeOrderSide.buy,
    balance,
    symbol.amount,
  );
  const volume = formatterDecimalToStr(SafeDecimal.mul(price, amount), symbol.precision);
  const minAmount = minAmountOf(symbol, price, stopLoss);
  const maxAmount =
    isNonZeroNumber(volume) && isNonZeroNumber(price) ? maxAmountOf(symbol, price, balance) : '';

  const emptyErrors = emptyFields({
    trade_buy_price: price,
    trade_buy_amount: amount,
    [enableTrailingStop ? 'order_trigger_price' : 'order_trigger_sell_price']: trigglePrice,
  });
  // The other two fields may be 0: the bot then doesn't trail the price, or doesn't stop the loss.
  if (enableTrailingStop && !trailingPercentText) {
    emptyErrors.push('trailing_stop_limit_place_holder_trailing_percent');
  }
  if (!stopLoss) emptyErrors.push('trade_stop_loss');

  return {
    price,
    trigglePrice,
    stopLoss,
    enableTrailingStop,
    symbol,
    orderType,
    maxTrailingPercent,
    trailingPercentText,
    trailingPercentSlider,
    balance,
    amount,
    amountPercent,
    minAmount,
    maxAmount,
    volume,
    amountState: amountStateOf(amount, minAmount, maxAmount, symbol),
    emptyErrors,
  };
}

function checkAmount(params: SmartTradeUserParams, str: Str): void {
  const { amount, minAmount, maxAmount, amountState, symbol } = params;
  const { baseDisplay, limit } = symbol;
  if (amountState.state === 'small') {
    throw TradeErrorConstants.lowAmount(`${minAmount} ${baseDisplay}`, str);
  }
  if (amountState.state !== 'large') return;
  const maxSold = limit?.dumping?.max;
  if (isNonZeroNumber(maxSold) && new SafeDecimal(amount).greaterThan(maxSold)) {
    throw str('trade_error_symbol_max_amount', { max: `${decimalText(maxSold)} ${baseDisplay}` });
  }
  throw str('trade_error_high_amount', { amount: `${maxAmount} ${baseDisplay}` });
}

function checkPrices(params: SmartTradeUserParams, latestPrice: number, str: Str): void {
  const { price, trigglePrice, stopLoss, enableTrailingStop } = params;
  const trigger = new SafeDecimal(trigglePrice);
  const stop = new SafeDecimal(stopLoss);
  if (trigger.lessThanOrEqualTo(price)) throw str('take_profit_price_need_bigger_than_buy_price');
  if (!enableTrailingStop && trigger.lessThanOrEqualTo(stop)) {
    throw str('take_profit_price_need_bigger_than_stop_loss');
  }
  if (stop.greaterThanOrEqualTo(price)) throw str('stop_loss_price_need_lower_than_buy_price');
  if (stop.greaterThanOrEqualTo(latestPrice)) {
    throw str('grid_bullish_stop_loss_error_current_price');
  }
}

function getCreateOrderRequest(
  params: SmartTradeUserParams,
  { latest }: Pick<Ticker, 'latest'>,
  str: Str,
): SmartTradeParams {
  const { price, trigglePrice, stopLoss, amount, symbol, maxTrailingPercent } = params;
  if (params.emptyErrors.length > 0) throw str('trade_params_not_fill_enough');
  parseAmountSupportTrading(amount, symbol, price, str);

  const { min, max } = symbol.limit?.price ?? {};
  const bounds = { min: min ? decimalText(min) : 'null', max: max ? decimalText(max) : 'null' };
  if (!checkPrice(price, symbol)) throw str('price_is_not_in_range_on_limit', bounds);
  if (isNonZeroNumber(stopLoss) && !checkPrice(stopLoss, symbol)) {
    throw str('stop_loss_is_not_in_range_on_limit', bounds);
  }
  checkAmount(params, str);
  checkPrices(params, latest, str);

  const trailing = SafeDecimal.div(params.trailingPercentText, 100);
  if (params.enableTrailingStop && trailing.greaterThan(maxTrailingPercent)) {
    const max = `${SafeDecimal.mul(maxTrailingPercent, 100).toFixed()}%`;
    throw str('trailing_percent_need_be_lower', { max });
  }
  return {
    type: params.orderType,
    smart_type: SmartTradeType.smart_trade,
    base: symbol.base,
    quote: symbol.quote,
    buy: price,
    trigger: trigglePrice,
    amount,
    trailing_percentage: trailing.toFixed(),
    loss_stop: stopLoss,
    trailing_buy_percent: '0',
  };
}

/** Bots that buy at a price, and sell at a profit or stop the loss. */
export const SmartTradeProcessor = { useUserParams, getCreateOrderRequest } as const;
