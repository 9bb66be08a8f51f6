/*
 * Finds the first stored API key for an exchange and asks the trade API, through that key, for the
 * running grid bots on a pair. The hook's result separates three states: an empty list without a
 * key, undefined while the query is pending, and the orders once it has answered.
 */
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { concatMap, defer, map } from 'rxjs';
import { loadDataProviders } from '../../markets/loadDataProviders';
import { gridGenerations } from '../../markets/newestGridOf';
import { usePageQuery } from '../../navigation/usePageQuery';
import type { KeyInfo } from '../../store/AppStoreState';
import { useKeyInfoList } from '../../store/keyInfoSlice';

const queryGrids = (key: KeyInfo, base: string, quote: string) =>
  defer(loadDataProviders).pipe(
    concatMap((providers) =>
      providers.getExchangeDataProviderByKeyInfo(key).api.queryAllBotOrdersV4({
        exchange: key.exchange,
        status: 'running',
        orderTypes: gridGenerations,
        pair: { base, quote },
      }),
    ),
    map(({ orders }) => orders),
  );

/**
 * One shared array keeps the same identity across renders, so effects that depend on the result
 * don't run again.
 */
const NO_BOTS: readonly ExchangeOrder[] = [];

/** The user's newest running grid bots on a pair; undefined until they have loaded. */
export function useRunningExchangeBots(
  exchange: string,
  base: string,
  quote: string,
): readonly ExchangeOrder[] | undefined {
  const { keyInfos } = useKeyInfoList();
  const key = keyInfos.find((keyInfo) => keyInfo.exchange === exchange);
  // The key's id is part of the query's identity, so another account's key doesn't share its
  // result.
  const bots = usePageQuery(
    [key?.key_id, base, quote].join(),
    key && (() => queryGrids(key, base, quote)),
    { name: 'useRunningExchangeBots', maxRetryCount: 2 },
  );
  return key ? bots : NO_BOTS;
}
