import { type ExchangeOrder, ExchangeOrderType, requestWithRetry } from '@kestrelvane/trade_lib';
import { useEffect, useState } from 'react';
import { concatMap, defer } from 'rxjs';
import { loadDataProviders } from '../../markets/loadDataProviders';
import { type KeyInfo, useKeyInfoList } from '../../store/keyInfoSlice';

const { grid, gridPro, gridV3 } = ExchangeOrderType;

const queryGrids = (key: KeyInfo, base: string, quote: string) =>
  defer(loadDataProviders).pipe(
    concatMap((providers) =>
      providers.getExchangeDataProviderByKeyInfo(key).api.queryAllBotOrdersV4({
        exchange: key.exchange,
        status: 'running',
        orderTypes: [grid, gridPro, gridV3],
        pair: { base, quote },
      }),
    ),
  );

/** The user's newest running grid bots on a pair; undefined until they have loaded. */
export function useRunningExchangeBots(
  exchange: string,
  base: string,
  quote: string,
): ExchangeOrder[] | undefined {
  const { keyInfos } = useKeyInfoList();
  const pair = `${exchange}-${base}/${quote}`;
  const [loaded, setLoaded] = useState<{ pair: string; bots: ExchangeOrder[] }>();

  useEffect(() => {
    const key = keyInfos.find((keyInfo) => keyInfo.exchange === exchange);
    if (!key) {
      setLoaded({ pair, bots: [] });
      return undefined;
    }
    const subscription = requestWithRetry(() => queryGrids(key, base, quote), {
      name: 'useRunningExchangeBots',
      maxRetryCount: 2,
    }).subscribe({
      next: ({ orders }) => setLoaded({ pair, bots: orders }),
      error: () => {},
    });
    return () => subscription.unsubscribe();
  }, [keyInfos, pair, exchange, base, quote]);

  return loaded?.pair === pair ? loaded.bots : undefined;
}
