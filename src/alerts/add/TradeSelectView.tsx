import {
  type NavigationProp,
  type ParamListBase,
  StackActions,
  useNavigation,
} from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import type { TickerPair } from '../../device/GlobalTickerCache';
import { searchMarket } from '../../device/nativeHelpers';
import { parseSymbolInfo } from '../../markets/parseSymbolInfo';
import { AppRouterName } from '../../navigation/routeNames';
import { DropDownButton } from '../../widgets/DropDownButton';
import { IconCoinMarket } from '../../widgets/IconCoinMarket';

interface TradeSelectViewProps {
  symbol: TickerPair;
  setSymbol: (symbol: TickerPair) => void;
}

/** Finds the same pair on another exchange or, if it isn't listed there, the most similar one. */
export async function findOnExchange(
  exchange: string,
  { base, quote }: TickerPair,
): Promise<TickerPair | undefined> {
  const listed = (await searchMarket('', '', exchange)).filter(
    (market) => market.exchange === exchange,
  );
  const found =
    listed.find((market) => market.base === base && market.quote === quote) ??
    listed.find((market) => market.base === base) ??
    listed.find((market) => market.base === 'BTC') ??
    listed[0];
  return found && { exchange, base: found.base, quote: found.quote };
}

/**
 * Two buttons with which the user chooses the pair of an alert, and the exchange whose price
 * counts.
 */
export const TradeSelectView = ({ symbol, setSymbol }: TradeSelectViewProps) => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { exchange, quote, baseName, baseIcon, exchangeDisplay } = parseSymbolInfo(symbol);

  const choosePair = () => {
    const search = {
      selectedExchange: exchange,
      setSymbol: (chosen: TickerPair) =>
        setSymbol({ exchange, base: chosen.base, quote: chosen.quote }),
    };
    // Opens a new search page, because an earlier search that led to this page may still be open
    // below it.
    navigation.dispatch(StackActions.push(AppRouterName.Search, search));
  };
  const chooseExchange = () =>
    navigation.navigate(AppRouterName.AlertExchange, {
      setExchange: (chosen: string) =>
        findOnExchange(chosen, symbol).then(
          (found) => {
            if (found) setSymbol(found);
          },
          (failure: unknown) => console.error('pairs of an exchange', failure),
        ),
    });

  return (
    <View style={styles.row}>
      <View style={styles.half}>
        <DropDownButton
          title={`${baseName}/${quote}`}
          iconView={<IconCoinMarket target={baseIcon} size={24} />}
          onPress={choosePair}
        />
      </View>
      <View style={styles.half}>
        <DropDownButton
          title={exchangeDisplay}
          iconView={<IconCoinMarket type="market" target={exchange} size={24} />}
          onPress={chooseExchange}
        />
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12, padding: 16 },
  half: { flex: 1 },
});
