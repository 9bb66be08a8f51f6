/*
 * Asks the service how much of each coin a grid bot needs and turns the answer into a decision for
 * the form. Balances, prices and counts are sent as decimal texts. The retrying request wraps the
 * plain one, which callers with their own repetition can use directly. A separate synchronous step
 * then compares the need with the balances and returns either an error or a permission, if
 * necessary with a question about trading coins first.
 */
import {
  type DecimalInput,
  decimalText,
  type ExchangeSymbol,
  type GridBalanceNeed,
  isNonZeroNumber,
  requestWithRetry,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import { TradeErrorConstants } from '../../errors/TradeErrorConstants';
import { NumberTradeUtils } from '../../shared/NumberTradeUtils';
import { transRequireBalanceErrMsg } from './engineErrors';

const { ROUND_CEIL } = SafeDecimal;

export interface GridBalanceRequest {
  grid: { top: DecimalInput; bottom: DecimalInput; perVolume: DecimalInput; count: DecimalInput };
  balances: { base: DecimalInput; quote: DecimalInput };
  symbol: ExchangeSymbol;
  market: string;
  tradeAPI: Pick<TradeAPIImpl, 'checkGridRequireBalance'>;
}

/**
 * Fetches how much of each coin a grid bot of the first generation needs. A failed request is not
 * repeated.
 */
export const fetchGridBalanceNeed = ({
  grid,
  balances,
  symbol,
  market,
  tradeAPI,
}: GridBalanceRequest): Observable<GridBalanceNeed> =>
  tradeAPI.checkGridRequireBalance({
    got_base_amount: decimalText(balances.base),
    got_quote_amount: decimalText(balances.quote),
    market,
    base: symbol.base,
    quote: symbol.quote,
    top: decimalText(grid.top),
    bottom: decimalText(grid.bottom),
    per_volume: decimalText(grid.perVolume),
    row_cnt: decimalText(grid.count),
    precision: { amount: symbol.amount, price: symbol.precision },
    limits: symbol.limit,
  });

export const checkGridBalance = (
  symbol: ExchangeSymbol,
  baseBalance: DecimalInput,
  quoteBalance: DecimalInput,
  top: DecimalInput,
  bottom: DecimalInput,
  perVolume: DecimalInput,
  count: DecimalInput,
  tradeAPI: GridBalanceRequest['tradeAPI'],
  market: string,
): Observable<GridBalanceNeed> => {
  const grid = { top, bottom, perVolume, count };
  const balances = { base: baseBalance, quote: quoteBalance };
  // The request is created inside the function, so each attempt calls the API again with the same
  // inputs.
  return requestWithRetry(
    () => fetchGridBalanceNeed({ grid, balances, symbol, market, tradeAPI }),
    { maxRetryCount: 3 },
  );
};

interface GridBalanceCheck {
  canCreate: boolean;
  /** The reason why the grid can't be created; "" when it can. */
  error: string;
  /** Whether the bot has to buy or sell coins first. `balanceMsg` asks the user about it. */
  needBalance: boolean;
  balanceMsg: string;
}

/**
 * `need` was calculated for certain balances, so the same ones belong here. The service's `enough`
 * alone decides whether the grid can be created; the differences calculated below only decide
 * whether coins must be traded first.
 */
export function processCheckGridBalanceResult(
  need: GridBalanceNeed,
  symbol: ExchangeSymbol,
  baseBalance: DecimalInput,
  quoteBalance: DecimalInput,
  tradeAPI: Pick<TradeAPIImpl, 'getSymbol'>,
  str: Str,
  latestPrice: DecimalInput,
): GridBalanceCheck {
  const { baseDisplay, quote } = symbol;
  if (!need.enough) {
    const error = need.errMsg
      ? transRequireBalanceErrMsg(need.errMsg, baseDisplay, quote, str)
      : TradeErrorConstants.gridUnknownError(str);
    return { canCreate: false, error, needBalance: false, balanceMsg: '' };
  }

  const { toAmountBySymbol, toPriceBySymbol } = NumberTradeUtils;
  // The need is rounded up to the coin's decimals before the balance is subtracted. With 5
  // decimals, a need of 0.499991 becomes 0.50000, and a balance of 0.4567 leaves 0.0433 missing.
  const missingBase = SafeDecimal.sub(
    toAmountBySymbol(tradeAPI, need.needBase, symbol, ROUND_CEIL),
    toAmountBySymbol(tradeAPI, baseBalance, symbol),
  );
  const missingQuote = SafeDecimal.sub(
    toPriceBySymbol(tradeAPI, need.needQuote, symbol, ROUND_CEIL),
    toPriceBySymbol(tradeAPI, quoteBalance, symbol),
  );
  const amountText = (amount: SafeDecimal) =>
    `${toAmountBySymbol(tradeAPI, amount, symbol, ROUND_CEIL)} ${baseDisplay}`;

  let balanceMsg = '';
  // Only one question is asked: missing quote coins are considered only when there are enough base
  // coins.
  if (missingBase.greaterThan(0)) {
    balanceMsg = TradeErrorConstants.gridBalanceOrderBuyTip(amountText(missingBase), str);
  } else if (missingQuote.greaterThan(0)) {
    // The missing quote coins are expressed as the base coins to sell for them. 50 USDT at a price
    // of 99 are 0.50505… coins, and only the rounded up 0.50506 brings in the full 50. Without a
    // price there is nothing to divide by, so "--" is shown.
    const sold = isNonZeroNumber(latestPrice)
      ? amountText(missingQuote.div(latestPrice))
      : `-- ${baseDisplay}`;
    balanceMsg = TradeErrorConstants.gridBalanceOrderSellTip(sold, str);
  }
  // `needBalance` is derived from the message, so the two can't disagree.
  return { canCreate: true, error: '', needBalance: balanceMsg !== '', balanceMsg };
}
