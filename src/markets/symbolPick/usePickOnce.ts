import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { useNavigation } from '@react-navigation/native';
import { useCallback, useRef } from 'react';

/**
 * Closes the screen and hands over the pair. Taps during the closing movement do nothing, so that
 * whoever opened the screen gets one answer.
 */
export function usePickOnce(onResult: ((symbol: ExchangeSymbol) => void) | undefined) {
  const navigation = useNavigation();
  const isArmed = useRef(true);
  return useCallback(
    (symbol: ExchangeSymbol) => {
      if (!isArmed.current) return;
      isArmed.current = false;
      navigation.goBack();
      onResult?.(symbol);
    },
    [navigation, onResult],
  );
}
