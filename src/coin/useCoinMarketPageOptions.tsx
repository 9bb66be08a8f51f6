import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { useCallback } from 'react';
import type { CoinMarketParams } from './CoinMarketParams';
import { CoinMarketTitleView } from './title/CoinMarketTitleView';

interface OptionSources {
  route: { params?: Partial<CoinMarketParams> };
  navigation: { setParams(params: object): void };
}

export const useCoinMarketPageOptions = () =>
  useCallback(
    ({ route: { params = {} }, navigation }: OptionSources): NativeStackNavigationOptions => ({
      headerTitle: () => (
        <CoinMarketTitleView
          exchange={params.exchange}
          base={params.base}
          quote={params.quote}
          navigation={navigation}
        />
      ),
    }),
    [],
  );
