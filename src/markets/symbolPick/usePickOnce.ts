import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { useNavigation } from '@react-navigation/native';
import { useCallback, useRef } from 'react';

/**
 * Returns a function that closes the screen and passes the selected pair to `onResult`. Taps during
 * the closing animation are ignored, so that `onResult` is called only once. The function never
 * changes, because memoized rows keep the first function that they got.
 */
export function usePickOnce(onResult: ((symbol: ExchangeSymbol) => void) | undefined) {
  const navigation = useNavigation();
  const canPick = useRef(true);
  const latestOnResult = useRef(onResult);
  latestOnResult.current = onResult;
  return useCallback(
    (symbol: ExchangeSymbol) => {
      if (!canPick.current) return;
      canPick.current = false;
      navigation.goBack();
      latestOnResult.current?.(symbol);
    },
    [navigation],
  );
}
