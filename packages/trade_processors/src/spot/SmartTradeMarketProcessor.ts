/*
 * Prepares and checks the order for a bot that buys at the current price and sells after a
 * trailing fall. `useUserParams` runs on each render and turns the form's texts, slider and
 * balance into one parameter object with cost bounds and a list of empty fields. On submission,
 * `getCreateOrderRequest` takes that object with a ticker, throws the user's message for the first
 * rule that is broken, and otherwise returns the request. The cost is in quote coins throughout.
 */
import {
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
import { TextAndSliderSyncTool } from '../textAndSlider/TextAndSliderSyncTool';
import { costDecimalsOf } from './costDecimals';
import { readTrailingPercent } from './trailingPercent';

const { formatterDecimalToStr } = NumberCommonUtils;

/**
 * Factor for the minimum cost of a purchase. It leaves a reserve for price changes, since the later
 * sale has a minimum, too.
 */
const SALE_RESERVE = 1.05;
/**
 * The bot later sells all its coins in one order, so it must not buy more than the exchange's
 * maximum sale. This reserve covers a price that falls before the purchase: the same money then
 * buys more coins.
 */
const PURCHASE_RESERVE = 1.2;

export interface SmartTradeMarketUserParams {
  invest: string;
  investPercent: number | undefined;
  investState: InvestState;
  trailingPercentText: string;
  balance: string;
  symbol: ExchangeSymbol;
  orderType: SmartTradeParams['type'];
  /**
   * Undefined when the pair lacks a minimum for purchases or for sales.
   */
  minCost: string | undefined;
  maxCost: string;
  emptyErrors: string[];
}

/**
 * Takes the larger of the minimum purchase and the value of the minimum sale, then adds the
 * reserve. With a minimum sale of 0.001 coins at 20000 and a minimum purchase of 10, the larger is
 * 20, and the result is 21.
 */
function minCostOf(symbol: ExchangeSymbol, latestPrice: string): string | undefined {
  const { spending, dumping } = symbol.limit ?? {};
  if (!isNonZeroNumber(spending?.min) || !isNonZeroNumber(dumping?.min)) return undefined;
  const minCost = SafeDecimal.max(SafeDecimal.mul(dumping?.min, latestPrice), spending?.min);
  const decimals = costDecimalsOf(symbol);
  // Rounds up, since a bound that is cut off would lie below the required cost: with 2 decimals,
  // 10.501 becomes 10.51.
  return formatterDecimalToStr(minCost.mul(SALE_RESERVE), decimals, SafeDecimal.ROUND_CEIL);
}

function maxCostOf(symbol: ExchangeSymbol, balance: string): string {
  const maxSpending = symbol.limit?.spending?.max;
  // A maximum of 0 means no bound. Without this line, the smaller figure would be 0 and no cost
  // would fit.
  if (!isNonZeroNumber(maxSpending)) return balance;
  return formatterDecimalToStr(SafeDecimal.min(maxSpending, balance), costDecimalsOf(symbol));
}

function useUserParams(
  investText: string,
  slider: number,
  source: EditSource,
  /** The trailing distance in percent: "1" is 1 %. */
  trailingPercentText: string,
  quoteBalance: number | string,
  symbol: ExchangeSymbol,
  latestPrice: string,
  orderType: SmartTradeParams['type'],
): SmartTradeMarketUserParams {
  const balance = formatterDecimalToStr(quoteBalance, symbol.precision);
  const [invest, investPercent] = TextAndSliderSyncTool.useGridInvestAndInvestPercent(
    source,
    investText,
    slider,
    balance,
    costDecimalsOf(symbol),
  );
  const minCost = minCostOf(symbol, latestPrice);
  const maxCost = maxCostOf(symbol, balance);
  return {
    invest,
    investPercent,
    investState: investStateOf(invest, minCost ?? '', maxCost),
    trailingPercentText,
    balance,
    symbol,
    orderType,
    minCost,
    maxCost,
    emptyErrors: emptyFields({
      trading_total_investment: invest,
      trailing_stop_limit_place_holder_trailing_percent: trailingPercentText,
    }),
  };
}

/**
 * Refuses a cost that might buy more coins than one sale can take. With a maximum sale of 100
 * coins at a price of 12, the limit is 100 * 12 / 1.2 = 1000. Even if the price falls to 10 before
 * the purchase, 1000 buys just 100 coins.
 */
function checkLaterSale(
  { invest, symbol }: SmartTradeMarketUserParams,
  latestPrice: number,
  str: Str,
): void {
  const maxSold = symbol.limit?.dumping?.max;
  // Skips the check while the price is unknown, because a price of 0 would make the limit 0 and
  // block the order.
  if (!isNonZeroNumber(latestPrice) || !isNonZeroNumber(maxSold)) return;
  const maxInvest = SafeDecimal.mul(maxSold, latestPrice).div(PURCHASE_RESERVE);
  if (new SafeDecimal(invest).lessThanOrEqualTo(maxInvest)) return;
  const max = `${formatterDecimalToStr(maxInvest, costDecimalsOf(symbol))} ${symbol.quote}`;
  throw str('smart_trade_market_error_symbol_max_dumping', { max });
}

function getCreateOrderRequest(
  params: SmartTradeMarketUserParams,
  { latest }: Pick<Ticker, 'latest'>,
  str: Str,
): SmartTradeParams {
  const { invest, investState, balance, symbol, minCost } = params;
  // Comes first, since the steps below read these texts as numbers.
  if (params.emptyErrors.length > 0) throw str('trade_params_not_fill_enough');
  if (investState.state === 'small') {
    throw TradeErrorConstants.lowAmount(`${minCost} ${symbol.quote}`, str);
  }
  if (investState.state === 'large') {
    // `maxCost` is the smaller of the balance and the exchange's maximum, so "large" has two
    // causes. With a balance of 500 and a maximum of 1000, a cost of 600 gets the balance message;
    // with a balance of 2000, a cost of 1500 gets the other one.
    if (new SafeDecimal(invest).greaterThan(balance)) {
      throw TradeErrorConstants.balanceNotEnough(str);
    }
    throw str('trade_error_high_cost', { cost: `${investState.max} ${symbol.quote}` });
  }
  // The bounds in `params` come from the last render, whereas this check uses the price of the
  // ticker passed in.
  checkLaterSale(params, latest, str);
  return {
    type: params.orderType,
    smart_type: SmartTradeType.smart_trade,
    base: symbol.base,
    quote: symbol.quote,
    buy: '0',
    trigger: '0',
    amount: invest,
    trailing_percentage: readTrailingPercent(SafeDecimal.div(params.trailingPercentText, 100), str),
    loss_stop: '0',
  };
}

/** Bots that buy at once, and sell when the price has fallen by a percentage from its peak. */
export const SmartTradeMarketProcessor = { useUserParams, getCreateOrderRequest } as const;
