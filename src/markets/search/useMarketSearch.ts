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
  const [isListOpen, setListOpen] = useState(false);
  const asking = useRef<Subscription>(undefined);

  const search = useCallback(
    (text: string) => {
      asking.current?.unsubscribe();
      const query = readMarketQuery(text);
      if (!query && !selectedExchange) return setFound([]);
      const { base = '', quote = '', exchange = '' } = query ?? {};
      const ask = () => searchMarket(base, quote, selectedExchange ?? exchange);
      // A browser has to load the list first, for which it may lack the network.
      asking.current = requestWithRetry(() => defer(ask), { name: 'market search' }).subscribe(
        (markets) => {
          setFound(markets);
          setListOpen(true);
        },
      );
    },
    [selectedExchange],
  );
  useEffect(() => () => asking.current?.unsubscribe(), []);

  useEffect(() => {
    if (selectedExchange) search('');
    // The first question opens the list, which takes a while: the first letter shan't wait for it.
    else {
      queryExchange().then(
        () => setListOpen(true),
        () => {},
      );
    }
  }, [selectedExchange, search]);

  const markets = useMemo(() => {
    const isOffered = ({ base, exchange }: NativeMarket) =>
      !base.endsWith('.SWAP') && (!selectedExchange || exchange === selectedExchange);
    return sortMarkets(found.filter(isOffered), compare);
  }, [found, compare, selectedExchange]);

  return { markets, search, isListOpen };
}
