/*
 * Converts a grid form's raw numbers for the pair, checks them locally and asks for the coins
 * needed only if that check passes. The answer, or the reason for its absence, becomes a tuple of
 * two display texts, a loading flag and an error text.
 */
import {
  type ExchangeSymbol,
  type GridBalanceNeed,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { failureText } from '../../errors/failureText';
import { NumberTradeUtils } from '../../shared/NumberTradeUtils';
import { checkBalanceEnoughRequest } from './checkBalanceEnoughRequest';
import { transRequireBalanceErrMsg } from './engineErrors';
import { useGridBalanceNeed } from './useGridBalanceNeed';

const { formatterDecimalToStr } = NumberCommonUtils;
const { ROUND_CEIL } = SafeDecimal;

type RequiredBalance = [required: string, parts: string, loading: boolean, error: string];

/**
 * Whether the service could not calculate which coins a grid needs. It then returns "None" for each
 * amount.
 */
const isWithoutFigures = (need: GridBalanceNeed): boolean =>
  [need.needBase, need.needQuote, need.realNeedBase, need.realNeedQuote].every(
    (figure) => figure === 'None',
  );

/**
 * Values the base part at the latest price and adds the quote part: 0.5 base at 2000 plus 300
 * quote gives "= 1300" before the precision is applied. Rounding goes up, so that no text shows
 * less than its figure.
 */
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

/**
 * The coins that a grid bot of the first generation needs, as its form shows them; "--" when
 * unknown.
 */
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
  // Drops a fraction, so 10.7 is checked and requested as 10 lines.
  const lines = Math.floor(count);
  const validationError = checkBalanceEnoughRequest(
    high,
    low,
    volume,
    lines,
    baseBalance,
    quoteBalance,
    str,
  );
  // Only the absence of a validation error counts here; its text isn't returned.
  const isComplete = validationError === undefined;
  // The hook has to run on every render, so it stays above the early returns and is switched off
  // through `enabled`.
  const [need, , error] = useGridBalanceNeed({
    grid: { top: high, bottom: low, perVolume: volume, count: lines },
    balances: { base: baseBalance, quote: quoteBalance },
    symbol,
    market,
    tradeAPI,
    enabled: isComplete,
  });

  // This comes first because a missing need would otherwise be reported as loading below.
  if (!isComplete) return ['--', '', false, ''];
  if (error) return ['--', '--', false, failureText(error, str)];
  if (!need) return ['-', '-', true, ''];
  // Has to precede describeNeed, which calculates with these figures and can't use "None".
  if (isWithoutFigures(need)) {
    const { baseDisplay, quote } = symbol;
    return ['--', '--', false, transRequireBalanceErrMsg(need.errMsg, baseDisplay, quote, str)];
  }
  const { required, parts } = describeNeed(need, symbol, latestPrice);
  return [required, parts, false, ''];
}
