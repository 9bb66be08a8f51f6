import {
  type ExchangeSymbol,
  type GridBalanceNeed,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { failureText } from '../../errors/failureText';
import { NumberTradeUtils } from '../../errors/NumberTradeUtils';
import { checkBalanceEnoughRequest } from './checkBalanceEnoughRequest';
import { transRequireBalanceErrMsg } from './engineErrors';
import { useGridBalanceNeed } from './useGridBalanceNeed';

const { formatterDecimalToStr } = NumberCommonUtils;
const { ROUND_CEIL } = SafeDecimal;

type RequiredBalance = [required: string, parts: string, loading: boolean, error: string];

/** The service has no figures for a grid that it can't reckon with. */
const isWithoutFigures = (need: GridBalanceNeed): boolean =>
  [need.needBase, need.needQuote, need.realNeedBase, need.realNeedQuote].every(
    (figure) => figure === 'None',
  );

function describeNeed(need: GridBalanceNeed, symbol: ExchangeSymbol, latestPrice: number) {
  const base = symbol.baseDisplay.toUpperCase();
  const quote = symbol.quote.toUpperCase();
  const total = SafeDecimal.mul(need.realNeedBase, latestPrice).add(need.realNeedQuote);
  const inBase = formatterDecimalToStr(need.needBase, symbol.amount, ROUND_CEIL);
  const inQuote = formatterDecimalToStr(need.needQuote, symbol.precision, ROUND_CEIL);
  return {
    required: `= ${formatterDecimalToStr(total, symbol.precision, ROUND_CEIL)} ${quote}`,
    parts: `(${inBase}${base}+${inQuote}${quote})`,
  };
}

/** What an old grid needs of both coins, as the form shows it: "--" where nobody can say. */
export function useRequiredBalance(
  symbol: ExchangeSymbol,
  baseBalance: number,
  quoteBalance: number,
  top: number,
  bottom: number,
  perVolume: number,
  count: number,
  latestPrice: number,
  tradeAPI: Pick<TradeAPIImpl, 'checkGridRequireBalance' | 'getSymbol'>,
  market: string,
  str: Str,
): RequiredBalance {
  const { toPriceNumBySymbol, toAmountNumBySymbol } = NumberTradeUtils;
  const high = toPriceNumBySymbol(tradeAPI, top, symbol);
  const low = toPriceNumBySymbol(tradeAPI, bottom, symbol);
  const volume = toAmountNumBySymbol(tradeAPI, perVolume, symbol);
  const balances = [baseBalance, quoteBalance] as const;
  const grid = [high, low, volume, Math.floor(count)] as const;
  const isComplete = checkBalanceEnoughRequest(...grid, ...balances, str) === undefined;
  const [need, loading, error] = useGridBalanceNeed(
    isComplete,
    symbol,
    ...balances,
    ...grid,
    tradeAPI,
    market,
  );

  if (!isComplete) return ['--', '', false, ''];
  if (loading) return ['-', '-', true, ''];
  if (!need) return ['--', '--', false, failureText(error, str)];
  if (isWithoutFigures(need)) {
    const { baseDisplay, quote } = symbol;
    return ['--', '--', false, transRequireBalanceErrMsg(need.errMsg, baseDisplay, quote, str)];
  }
  const { required, parts } = describeNeed(need, symbol, latestPrice);
  return [required, parts, false, ''];
}
