import { requestWithRetry } from '@kestrelvane/trade_lib';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import type { NativeMarket } from 'react-native';
import { defer, type Subscription } from 'rxjs';
import { queryExchange, searchMarket } from '../../device/nativeHelpers';
import { readMarketQuery } from './marketQuery';
import { sortMarkets } from './searchOrder';
import { useSearchCompareFn } from './useSearchCompareFn';

/**
 * Searches the device's list of markets. With `selectedExchange`, finds only pairs of that
 * exchange, and all of them while the search field is empty.
 */
export function useMarketSearch(selectedExchange: string | undefined) {
  const compare = useSearchCompareFn();
  // Undefined until a search has ended.
  const [found, setFound] = useState<readonly NativeMarket[]>();
  const [isListLoaded, setListLoaded] = useState(false);
  const subscription = useRef<Subscription>(undefined);

  const search = useCallback(
    (text: string) => {
      subscription.current?.unsubscribe();
      const query = readMarketQuery(text);
      if (!query && !selectedExchange) return setFound(undefined);
      const { base = '', quote = '', exchange = '' } = query ?? {};
      const request = () => searchMarket(base, quote, selectedExchange ?? exchange);
      // Retries the search: a browser must first load the list of markets, and may be offline.
      subscription.current = requestWithRetry(() => defer(request), {
        name: 'market search',
      }).subscribe((markets) => {
        setFound(markets);
        setListLoaded(true);
      });
    },
    [selectedExchange],
  );
  useEffect(() => () => subscription.current?.unsubscribe(), []);

  useEffect(() => {
    if (selectedExchange) {
      search('');
      return;
    }
    // Begins to load the list of markets before the user types, because this takes a while. Any
    // query loads it.
    queryExchange().then(
      () => setListLoaded(true),
      () => {},
    );
  }, [selectedExchange, search]);

  const markets = useMemo(() => {
    const isOffered = ({ base, exchange }: NativeMarket) =>
      !base.endsWith('.SWAP') && (!selectedExchange || exchange === selectedExchange);
    return sortMarkets((found ?? []).filter(isOffered), compare);
  }, [found, compare, selectedExchange]);

  return { markets, search, isListLoaded, hasNoResults: found && markets.length === 0 };
}
