/*
 * Lists the pairs that share a base coin on one exchange, with their prices, and hands a tapped
 * pair to `changeSymbol`. One hook yields the pairs, which then go, with the exchange added, to a
 * second hook that yields a map of tickers. Each row looks up its ticker in that map by key and
 * shows a placeholder for a price that it lacks.
 */
import { LoadingView, useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { type ExchangeSymbol, liveTicker } from '@kestrelvane/trade_lib';
import { coloursOf, Text, type ThemeData, useStn, useStyle } from '@kestrelvane/ui_base';
import { FlatList, Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { tickerKey } from '../../device/GlobalTickerCache';
import checkIcon from '../../images/ic_check_circle.png';
import { useTickerMap } from '../../markets/live/useTickerMap';
import { useRelatedSymbols } from '../../markets/symbols/useRelatedSymbols';
import { useAppSelector } from '../../store/useAppSelector';
import { pricesOf, UNKNOWN } from '../chart/tickerInfo';

interface RelatedSymbolListViewProps {
  exchange: string;
  base: string;
  quote: string;
  /** Whether the list is visible: prices update only then. */
  isVisible: boolean;
  changeSymbol: (symbol: ExchangeSymbol) => void;
}

export const RelatedSymbolListView = ({
  exchange,
  base,
  quote,
  isVisible,
  changeSymbol,
}: RelatedSymbolListViewProps) => {
  const stn = useStn();
  const styles = useStyle(createStyles);
  const rate = useExchangeRate();
  const tickerPriceType = useAppSelector((state) => state.tickerPriceType);
  const symbols = useRelatedSymbols(exchange, base);
  // While the pairs are still undefined, so is this argument. The call has to stay above the early
  // return, because React needs the same hooks in the same order on each render.
  const tickers = useTickerMap(
    symbols?.map((symbol) => ({ ...symbol, exchange })),
    isVisible,
  );

  if (!symbols) {
    return (
      <View style={styles.loading}>
        <LoadingView />
      </View>
    );
  }
  // A new price changes `tickers` but not the pairs, so `extraData` tells the list that its rows
  // depend on more than `data`.
  return (
    <FlatList
      data={symbols}
      extraData={tickers}
      keyExtractor={({ symbol }) => symbol}
      renderItem={({ item }) => {
        // The exchange needs no comparison, since the rows all belong to the one in the props.
        const isCurrent = item.base === base && item.quote === quote;
        const ticker = tickers[tickerKey({ exchange, base: item.base, quote: item.quote })];
        // Without a ticker the empty array leaves both names unset. The default covers `price`,
        // while `otherPrice` stays undefined so that the row can tell whether to write the "= "
        // prefix or the bare placeholder.
        const [price = UNKNOWN, otherPrice] = ticker
          ? pricesOf(ticker, { ...item, tickerPriceType, rate, stn })
          : [];
        // The colour depends on what `liveTicker` returns, whereas the price texts above use the
        // ticker as it is.
        const change = liveTicker(ticker)?.changePercent;
        // A change of 0 gets the colour of a rise. An unknown change gives `false`, which a style
        // array ignores, so the texts keep their normal colour.
        const colour = change !== undefined && (change < 0 ? styles.fall : styles.rise);
        return (
          <Pressable
            style={[styles.row, isCurrent && styles.currentRow]}
            role="menuitem"
            aria-selected={isCurrent}
            onPress={() => changeSymbol(item)}
          >
            <Text style={styles.pair} numberOfLines={1}>
              {`${item.baseDisplay} / ${item.quote}`}
            </Text>
            <View style={styles.prices}>
              <Text style={[styles.price, colour]}>{price}</Text>
              <Text style={[styles.otherPrice, colour]}>
                {otherPrice ? `= ${otherPrice}` : UNKNOWN}
              </Text>
            </View>
            {isCurrent && <Image source={checkIcon} style={styles.check} />}
          </Pressable>
        );
      }}
    />
  );
};

/**
 * The transparent border of `row` takes up the same space as the coloured one of `currentRow`, so
 * the content doesn't shift when a row becomes the current one.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    loading: { height: 160, alignItems: 'center', justifyContent: 'center' },
    row: {
      height: 56,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: 12,
      borderWidth: 1,
      borderRadius: 8,
      borderColor: 'transparent',
    },
    currentRow: { borderColor: colours.brand, backgroundColor: colours.brandTint },
    pair: { flex: 1, fontSize: 15, fontWeight: Constants.bold, color: colours.text },
    prices: { alignItems: 'flex-end' },
    price: { fontSize: 14, fontWeight: Constants.bold, color: colours.text },
    otherPrice: { marginTop: 2, fontSize: 11, color: colours.text },
    rise: { color: colours.rise },
    fall: { color: colours.fall },
    check: { width: 18, height: 18, marginLeft: 10 },
  });
};
