import {
  type ExchangeSymbol,
  NumberCommonUtils,
  requestWithRetry,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { catchError, EMPTY, mergeMap, timer } from 'rxjs';

const POLL_MS = 5000;

/** What the bot service still lends of a coin, as text; "" until it has told. */
export function useBorrowable(
  tradeAPI: Pick<TradeAPIImpl, 'queryDeptAvaliable'>,
  coin: string,
): string {
  const [held, setHeld] = useState({ coin, amount: '' });

  useEffect(() => {
    setHeld({ coin, amount: '' });
    const polls = timer(0, POLL_MS)
      .pipe(mergeMap(() => tradeAPI.queryDeptAvaliable(coin).pipe(catchError(() => EMPTY))))
      .subscribe(({ amount }) =>
        setHeld({ coin, amount: NumberCommonUtils.formatterDecimalToStr(amount) }),
      );
    return () => polls.unsubscribe();
  }, [tradeAPI, coin]);

  return held.coin === coin ? held.amount : '';
}

/** The daily rate as a percent text, and how much a bot must hold as a multiple of its debt. */
interface DebtTerms {
  debtRate: string;
  liquidationBar: string;
}

/** Both "" until the service has told. */
export function useDebtTerms(
  tradeAPI: Pick<TradeAPIImpl, 'queryLeverageTradeInfo'>,
  { base, quote }: Pick<ExchangeSymbol, 'base' | 'quote'>,
  debtCoin: string,
): DebtTerms {
  const [terms, setTerms] = useState<DebtTerms>({ debtRate: '', liquidationBar: '' });

  useEffect(() => {
    const query = requestWithRetry(() => tradeAPI.queryLeverageTradeInfo(base, quote)).subscribe(
      ({ base_debt_rate, quote_debt_rate, liquidation_bar }) => {
        const rate = debtCoin === base ? base_debt_rate : quote_debt_rate;
        const percent = SafeDecimal.mul(rate, 100).toSignificantDigits(2, SafeDecimal.ROUND_UP);
        setTerms({
          debtRate: rate ? `${percent.toFixed()}%` : '--',
          liquidationBar: String(liquidation_bar || 1),
        });
      },
    );
    return () => query.unsubscribe();
  }, [tradeAPI, base, quote, debtCoin]);

  return terms;
}
