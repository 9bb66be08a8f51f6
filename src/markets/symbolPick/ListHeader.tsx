/*
 * Shows the three sortable column titles above the rows and, below them, a note about the prices
 * if there is one. The chosen order lives in `ListPage`, which passes it in and sorts the pairs
 * anew after `setSort`.
 */
import { coloursOf, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import type { TickerMap } from '../../device/GlobalTickerCache';
import { SortItemView } from '../../widgets/SortItemView';
import { WarningNote } from '../../widgets/WarningNote';
import { usePriceNotice } from '../live/usePriceNotice';
import { CHANGE_WIDTH, ROW_PADDING, STAR_WIDTH } from './columns';
import { PickSort } from './PickSort';

/**
 * The orders by exchange are left out, since a list here covers a single exchange.
 */
const { baseAsc, baseDesc, priceAsc, priceDesc, priceChangeAsc, priceChangeDesc } = PickSort;

interface ListHeaderProps {
  sort: PickSort;
  setSort: (sort: PickSort) => void;
  tickerMap: TickerMap;
}

export const ListHeader = ({ sort, setSort, tickerMap }: ListHeaderProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  // Builds what a title needs to switch between its two orders; `title` is a text key, translated
  // here.
  const param = (title: string, sortAsc: PickSort, sortDesc: PickSort) => ({
    title: str(title),
    sortAsc,
    sortDesc,
    defaultAsc: true,
  });
  return (
    <>
      <View style={styles.bar}>
        <SortItemView
          sort={sort}
          setSort={setSort}
          sortParam={param('sort_pair', baseAsc, baseDesc)}
          style={styles.pair}
        />
        <SortItemView
          sort={sort}
          setSort={setSort}
          sortParam={param('sort_price', priceAsc, priceDesc)}
          style={styles.price}
        />
        <SortItemView
          sort={sort}
          setSort={setSort}
          sortParam={param('sort_changed', priceChangeAsc, priceChangeDesc)}
          style={styles.change}
        />
      </View>
      <WarningNote text={usePriceNotice(Object.values(tickerMap))} />
    </>
  );
};

/**
 * Repeats the columns of `ItemView`. The right padding keeps the star's column free, as it has no
 * title.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    bar: {
      flexDirection: 'row',
      alignItems: 'center',
      height: 32,
      paddingLeft: ROW_PADDING,
      paddingRight: STAR_WIDTH,
      backgroundColor: coloursOf(theme).page,
    },
    pair: { flex: 1 },
    price: { flex: 1, justifyContent: 'flex-end' },
    change: { width: CHANGE_WIDTH, justifyContent: 'flex-end' },
  });
