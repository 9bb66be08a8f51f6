import {
  type DecimalInput,
  type ExchangeSymbol,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useMemo } from 'react';
import { catchError, EMPTY, map, mergeMap, timer } from 'rxjs';
import { useHourlyQuery } from '../shared/useHourlyQuery';
import { useQuery } from '../shared/useQuery';

const POLL_MS = 5000;

/** The amount of a coin that the bot service still lends, as text; "" until it is known. */
export function useAvailableLoan(
  tradeAPI: Pick<TradeAPIImpl, 'queryDeptAvaliable'>,
  coin: string,
): string {
  const request = useMemo(() => {
    const fetchAmount = () =>
      tradeAPI.queryDeptAvaliable(coin).pipe(
        map(({ amount }) => NumberCommonUtils.formatterDecimalToStr(amount)),
        catchError(() => EMPTY),
      );
    return () => timer(0, POLL_MS).pipe(mergeMap(fetchAmount));
  }, [tradeAPI, coin]);
  const [amount = ''] = useQuery(request);
  return amount;
}

const percentOf = (rate: DecimalInput): string => {
  const percent = SafeDecimal.mul(rate, 100).toSignificantDigits(2, SafeDecimal.ROUND_UP);
  return rate ? `${percent.toFixed()}%` : '--';
};

interface LoanTerms {
  /** The daily interest for the borrowed coins: "0.013%". */
  debtRate: string;
  /** The bot is liquidated when its coins are worth less than this multiple of its debt. */
  liquidationBar: string;
}

/**
 * The interest of a loan, and the limit at which the bot is liquidated. Both are "" until they are
 * loaded.
 */
export function useLoanTerms(
  tradeAPI: Pick<TradeAPIImpl, 'queryLeverageTradeInfo'>,
  { base, quote }: Pick<ExchangeSymbol, 'base' | 'quote'>,
  debtCoin: string,
): LoanTerms {
  const request = useMemo(
    () => () =>
      tradeAPI.queryLeverageTradeInfo(base, quote).pipe(
        map(({ base_debt_rate, quote_debt_rate, liquidation_bar }) => ({
          baseRate: percentOf(base_debt_rate),
          quoteRate: percentOf(quote_debt_rate),
          liquidationBar: String(liquidation_bar || 1),
        })),
      ),
    [tradeAPI, base, quote],
  );
  const [terms] = useHourlyQuery(request);
  if (!terms) return { debtRate: '', liquidationBar: '' };
  const { baseRate, quoteRate, liquidationBar } = terms;
  return { debtRate: debtCoin === base ? baseRate : quoteRate, liquidationBar };
}
