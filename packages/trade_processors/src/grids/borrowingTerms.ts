import {
  type DecimalInput,
  type ExchangeSymbol,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useContext, useEffect, useMemo, useState } from 'react';
import { catchError, EMPTY, map, mergeMap, timer } from 'rxjs';
import { FormVisibleContext } from '../shared/FormVisibleContext';
import { useHourlyQuery } from '../shared/useHourlyQuery';

const POLL_MS = 5000;

type DebtQuery = Pick<TradeAPIImpl, 'queryDeptAvaliable'>;

/** What the bot service still lends of a coin, as text; "" until it has told. */
export function useAvailableLoan(tradeAPI: DebtQuery, coin: string): string {
  const [held, setHeld] = useState<{ tradeAPI: DebtQuery; coin: string; amount: string }>();
  const isVisible = useContext(FormVisibleContext);

  useEffect(() => {
    if (!isVisible) return undefined;
    const ask = () =>
      tradeAPI.queryDeptAvaliable(coin).pipe(
        map(({ amount }) => NumberCommonUtils.formatterDecimalToStr(amount)),
        catchError(() => EMPTY),
      );
    const polls = timer(0, POLL_MS)
      .pipe(mergeMap(ask))
      .subscribe((amount) => setHeld({ tradeAPI, coin, amount }));
    return () => polls.unsubscribe();
  }, [tradeAPI, coin, isVisible]);

  return held?.tradeAPI === tradeAPI && held.coin === coin ? held.amount : '';
}

const percentOf = (rate: DecimalInput): string => {
  const percent = SafeDecimal.mul(rate, 100).toSignificantDigits(2, SafeDecimal.ROUND_UP);
  return rate ? `${percent.toFixed()}%` : '--';
};

/** The daily rate as a percent text, and how much a bot must hold as a multiple of its debt. */
interface LoanTerms {
  debtRate: string;
  liquidationBar: string;
}

/** Both "" until the service has told. */
export function useLoanTerms(
  tradeAPI: Pick<TradeAPIImpl, 'queryLeverageTradeInfo'>,
  { base, quote }: Pick<ExchangeSymbol, 'base' | 'quote'>,
  debtCoin: string,
): LoanTerms {
  const question = useMemo(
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
  const [terms] = useHourlyQuery(question, { maxRetryCount: 0 });
  if (!terms) return { debtRate: '', liquidationBar: '' };
  const { baseRate, quoteRate, liquidationBar } = terms;
  return { debtRate: debtCoin === base ? baseRate : quoteRate, liquidationBar };
}
