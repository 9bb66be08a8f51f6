import { requestWithRetry } from '@kestrelvane/trade_lib';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import type { NativeMarket } from 'react-native';
import { defer, type Subscription } from 'rxjs';
import { queryExchange, searchMarket } from '../../device/nativeHelpers';
import { readMarketQuery } from './marketQuery';
import { sortMarkets } from './searchOrder';
import { useSearchCompareFn } from './useSearchCompareFn';

/**
 * Finds markets in the phone's own list, in the order in which the user is likely to want them.
 * Given an exchange, it finds only pairs of that one, and all of them while nothing is typed.
 */
export function useMarketSearch(selectedExchange: string | undefined) {
  const compare = useSearchCompareFn();
  const [found, setFound] = useState<readonly NativeMarket[]>([]);
  const [isListLoaded, setListLoaded] = useState(false);
  const subscription = useRef<Subscription>(undefined);

  const search = useCallback(
    (text: string) => {
      subscription.current?.unsubscribe();
      const query = readMarketQuery(text);
      if (!query && !selectedExchange) return setFound([]);
      const { base = '', quote = '', exchange = '' } = query ?? {};
      const request = () => searchMarket(base, quote, selectedExchange ?? exchange);
      // A browser has to load the list first, for which it may lack the network.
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
    if (selectedExchange) search('');
    // The first question opens the list, which takes a while: the first letter shan't wait for it.
    else {
      queryExchange().then(
        () => setListLoaded(true),
        () => {},
      );
    }
  }, [selectedExchange, search]);

  const markets = useMemo(() => {
    const isOffered = ({ base, exchange }: NativeMarket) =>
      !base.endsWith('.SWAP') && (!selectedExchange || exchange === selectedExchange);
    return sortMarkets(found.filter(isOffered), compare);
  }, [found, compare, selectedExchange]);

  return { markets, search, isListLoaded };
}
