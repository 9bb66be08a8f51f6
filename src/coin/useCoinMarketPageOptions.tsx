/*
 * Builds the header options of the coin market screen, whose title takes its pair from the route's
 * parameters.
 */
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { CoinMarketParams } from './CoinMarketParams';
import { CoinMarketTitleView } from './title/CoinMarketTitleView';

interface OptionSources {
  route: { params?: Partial<CoinMarketParams> };
  navigation: { setParams(params: object): void };
}

/**
 * A route without parameters counts as an empty object, so the title gets undefined fields instead
 * of the read throwing.
 */
const pageOptions = ({
  route: { params = {} },
  navigation,
}: OptionSources): NativeStackNavigationOptions => ({
  headerTitle: () => (
    <CoinMarketTitleView
      exchange={params.exchange}
      base={params.base}
      quote={params.quote}
      navigation={navigation}
    />
  ),
});

export const useCoinMarketPageOptions = () => pageOptions;
