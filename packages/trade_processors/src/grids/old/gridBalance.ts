import {
  type DecimalInput,
  type ExchangeSymbol,
  type GridBalanceNeed,
  isNonZeroNumber,
  requestWithRetry,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import { NumberTradeUtils } from '../../errors/NumberTradeUtils';
import { TradeErrorConstants } from '../../errors/TradeErrorConstants';
import { decimalText } from '../../shared/decimalText';
import { transRequireBalanceErrMsg } from './engineErrors';

const { ROUND_CEIL } = SafeDecimal;

/** Asks the service once what an old grid needs of both coins. */
export const fetchGridBalanceNeed = (
  symbol: ExchangeSymbol,
  baseBalance: DecimalInput,
  quoteBalance: DecimalInput,
  top: DecimalInput,
  bottom: DecimalInput,
  perVolume: DecimalInput,
  count: DecimalInput,
  tradeAPI: Pick<TradeAPIImpl, 'checkGridRequireBalance'>,
  market: string,
): Observable<GridBalanceNeed> =>
  tradeAPI.checkGridRequireBalance({
    got_base_amount: decimalText(baseBalance),
    got_quote_amount: decimalText(quoteBalance),
    market,
    base: symbol.base,
    quote: symbol.quote,
    top: decimalText(top),
    bottom: decimalText(bottom),
    per_volume: decimalText(perVolume),
    row_cnt: decimalText(count),
    precision: { amount: symbol.amount, price: symbol.precision },
    limits: symbol.limit,
  });

export const checkGridBalance = (
  ...question: Parameters<typeof fetchGridBalanceNeed>
): Observable<GridBalanceNeed> =>
  requestWithRetry(() => fetchGridBalanceNeed(...question), { maxRetryCount: 3 });

interface GridBalanceCheck {
  canCreate: boolean;
  /** Why not. */
  error: string;
  /** The bot has to buy or sell first, which the user is asked about with `balanceMsg`. */
  needBalance: boolean;
  balanceMsg: string;
}

export function processCheckGridBalanceResult(
  answer: GridBalanceNeed,
  symbol: ExchangeSymbol,
  baseBalance: DecimalInput,
  quoteBalance: DecimalInput,
  tradeAPI: Pick<TradeAPIImpl, 'getSymbol'>,
  str: Str,
  latestPrice: DecimalInput,
): GridBalanceCheck {
  const { baseDisplay, quote } = symbol;
  if (!answer.enough) {
    const error = answer.errMsg
      ? transRequireBalanceErrMsg(answer.errMsg, baseDisplay, quote, str)
      : TradeErrorConstants.gridUnknownError(str);
    return { canCreate: false, error, needBalance: false, balanceMsg: '' };
  }

  const { toAmountBySymbol, toPriceBySymbol } = NumberTradeUtils;
  const missingBase = SafeDecimal.sub(
    toAmountBySymbol(tradeAPI, answer.needBase, symbol, ROUND_CEIL),
    toAmountBySymbol(tradeAPI, baseBalance, symbol),
  );
  const missingQuote = SafeDecimal.sub(
    toPriceBySymbol(tradeAPI, answer.needQuote, symbol, ROUND_CEIL),
    toPriceBySymbol(tradeAPI, quoteBalance, symbol),
  );
  const amountText = (amount: SafeDecimal) =>
    `${toAmountBySymbol(tradeAPI, amount, symbol, ROUND_CEIL)} ${baseDisplay}`;

  let balanceMsg = '';
  if (missingBase.greaterThan(0)) {
    balanceMsg = TradeErrorConstants.gridBalanceOrderBuyTip(amountText(missingBase), str);
  } else if (missingQuote.greaterThan(0)) {
    const sold = isNonZeroNumber(latestPrice)
      ? amountText(missingQuote.div(latestPrice))
      : `-- ${baseDisplay}`;
    balanceMsg = TradeErrorConstants.gridBalanceOrderSellTip(sold, str);
  }
  return { canCreate: true, error: '', needBalance: balanceMsg !== '', balanceMsg };
}
