/*
 * Draws the bar of sort controls above a list of markets and, below it, a loading or a no-data
 * notice. The current sort belongs to the caller: it comes in as a prop, is passed on to the sort
 * controls together with its setter, and nothing is sorted or remembered here. The layout
 * constants are exported because the rows need the same column width.
 */
import { LoadingView, useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { SortItemView } from '../../widgets/SortItemView';
import { CoinTickerSort } from './CoinTicker';

interface ExchangeTickerHeaderProps {
  /**
   * Independent of `noData`: each flag shows its own notice of height 100, so a caller that sets
   * both gets both, one below the other.
   */
  loading: boolean;
  noData: boolean;
  tickerSort: CoinTickerSort;
  setTickerSort: (sort: CoinTickerSort) => void;
}

/**
 * The height of the bar alone. A visible notice adds its own 100 below.
 */
export const EXCHANGE_HEADER_HEIGHT = 36;
/**
 * The rows use up the same width with a margin of 6 and a text of 70. Together with the equal side
 * padding of 16, this keeps the percentages below their title.
 */
export const CHANGE_WIDTH = 76;

export const ExchangeTickerHeader = ({
  loading,
  noData,
  tickerSort,
  setTickerSort,
}: ExchangeTickerHeaderProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  // Only names the unit in the price title. The sort itself compares dollar prices.
  const { currency } = useExchangeRate();
  // Shared by all sort controls, so that they work on one selection and a choice in one replaces
  // that of another.
  const control = { sort: tickerSort, setSort: setTickerSort };
  return (
    <View>
      <View style={styles.bar}>
        <View style={styles.flexible}>
          <SortItemView
            {...control}
            sortParam={{
              title: str('manual_import_exchange'),
              sortAsc: CoinTickerSort.exchangeAsc,
              sortDesc: CoinTickerSort.exchangeDesc,
              defaultAsc: true,
            }}
            sortParam2={{
              title: str('list_header.volume'),
              sortAsc: CoinTickerSort.volumeAsc,
              sortDesc: CoinTickerSort.volumeDesc,
              defaultAsc: false,
            }}
          />
          <SortItemView
            {...control}
            sortParam={{
              title: `${str('sort_price')}(${currency})`,
              sortAsc: CoinTickerSort.priceAsc,
              sortDesc: CoinTickerSort.priceDesc,
              defaultAsc: false,
            }}
          />
        </View>
        <SortItemView
          {...control}
          style={styles.change}
          sortParam={{
            title: str('sort_changed'),
            sortAsc: CoinTickerSort.changeAsc,
            sortDesc: CoinTickerSort.changeDesc,
            defaultAsc: false,
          }}
        />
      </View>
      {loading && (
        <View style={styles.notice}>
          <LoadingView />
        </View>
      )}
      {noData && (
        <View style={styles.notice}>
          <Text style={styles.noticeText}>{str('no_data')}</Text>
        </View>
      )}
    </View>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    bar: {
      height: EXCHANGE_HEADER_HEIGHT,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: 16,
      backgroundColor: colours.page,
    },
    flexible: { flex: 1, flexDirection: 'row', justifyContent: 'space-between' },
    change: { width: CHANGE_WIDTH, justifyContent: 'flex-end' },
    notice: { height: 100, alignItems: 'center', justifyContent: 'center' },
    noticeText: { fontSize: 12, color: colours.textSoft },
  });
};
