import { concatMap, map, type Observable } from 'rxjs';
import type { BalanceItem, FullBalance } from '../balances/FullBalance';
import { BALANCE_TYPE } from '../enums/tradeEnums';
import { ErrorGenerate } from '../errors/ErrorGenerate';
import { post } from '../http/plainRequests';
import { hosts } from '../http/serviceCalls';

interface PriceRow {
  base: string;
  quote: string;
  price: number;
  change_percent: number;
}

const currencies = ['USD', 'BTC'] as const;

/**
 * Adds the coins' prices in US dollars and bitcoin to the balances. Fails when the price service
 * doesn't answer.
 */
export const withPrices = (
  balances: Observable<BalanceItem[]>,
  market: string,
): Observable<FullBalance> =>
  balances.pipe(
    concatMap((rows) => {
      const { tickerHost } = hosts();
      if (!tickerHost) throw ErrorGenerate.generateError(-1, 'no ticker service');
      const mbq = rows.flatMap(({ currency }) =>
        currencies.map((quote) => ({ base: currency, quote, market })),
      );
      return post<{ mbq: PriceRow[] }>(`${tickerHost}/get_balance_currency`, { mbq }, null, false, {
        mayBeSentTwice: true,
      }).pipe(
        map((answer) => {
          const priceOf = (coin: string, unit: (typeof currencies)[number]) =>
            answer.mbq.find(({ base, quote }) => base === coin && quote === unit);
          const trade = rows.map((row) => {
            const [usd, btc] = [priceOf(row.currency, 'USD'), priceOf(row.currency, 'BTC')];
            return {
              ...row,
              balanceType: BALANCE_TYPE.TRADE,
              usdPrice: usd?.price ?? 0,
              usdChangePercent: usd?.change_percent ?? 0,
              btcPrice: btc?.price ?? 0,
              btcChangePercent: btc?.change_percent ?? 0,
            };
          });
          return { trade, swap: [], fund: [], debt: [] };
        }),
      );
    }),
  );
