import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { useNavigation } from '@react-navigation/native';
import { useCallback, useRef } from 'react';

/**
 * Closes the screen and hands over the pair. Taps during the closing movement do nothing, so that
 * whoever opened the screen gets one answer. It gives the same function at each drawing: a row that
 * shows nothing new keeps the first one that it got.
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
