import { useOnce } from '@kestrelvane/quilmo_trade_ui';
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { useNavigation } from '@react-navigation/native';

/**
 * Returns a function that closes the screen and passes the selected pair to `onResult`. Taps during
 * the closing animation are ignored, so that `onResult` is called only once.
 */
export function usePickOnce(onResult: ((symbol: ExchangeSymbol) => void) | undefined) {
  const navigation = useNavigation();
  return useOnce((symbol: ExchangeSymbol) => {
    navigation.goBack();
    onResult?.(symbol);
  });
}
