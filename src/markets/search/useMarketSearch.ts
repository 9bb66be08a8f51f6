import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import type { NativeMarket } from 'react-native';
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
  const lastTurn = useRef(0);

  const search = useCallback(
    (text: string) => {
      lastTurn.current += 1;
      const turn = lastTurn.current;
      const query = readMarketQuery(text);
      if (!query && !selectedExchange) return setFound([]);
      const { base = '', quote = '', exchange = '' } = query ?? {};
      searchMarket(base, quote, selectedExchange ?? exchange).then(
        // Answers may arrive in another order than the requests.
        (markets) => turn === lastTurn.current && setFound(markets),
        (failure: unknown) => console.error('market search', failure),
      );
    },
    [selectedExchange],
  );

  useEffect(() => {
    if (selectedExchange) search('');
    // The first question opens the list, which takes a while: the first letter shan't wait for it.
    else queryExchange().catch(() => {});
  }, [selectedExchange, search]);

  const markets = useMemo(() => {
    const isOffered = ({ base, exchange }: NativeMarket) =>
      !base.endsWith('.SWAP') && (!selectedExchange || exchange === selectedExchange);
    return sortMarkets(found.filter(isOffered), compare);
  }, [found, compare, selectedExchange]);

  return { markets, search };
}
