/*
 * Shows the column titles above the favourites, with which the user chooses their order. It keeps
 * no state itself: each `SortItemView` gets the current `sort` and the setter, and the page stores
 * the value and sorts the rows by it. The coin and the exchange share one item with two sort
 * parameters.
 */
import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { useStr } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { PickSort } from '../../markets/symbolPick/PickSort';
import { SortItemView } from '../../widgets/SortItemView';
import { useRowStyles } from '../rowStyles';
import { CHANGE_WIDTH } from './PickItemView';

interface PicksHeaderProps {
  /** The order of the favourites: a `PickSort`, or a stored value of an older version. */
  sort: string;
  /**
   * Receives the new order as a string, which the page stores and passes back as `sort`.
   */
  setSort: (sort: string) => void;
}

export const PicksHeader = memo(({ sort, setSort }: PicksHeaderProps) => {
  const str = useStr();
  const styles = useRowStyles();
  // The title of the price names the user's currency, but the rows are sorted by `fiat`. The order
  // is the same, since one exchange rate multiplies all these prices.
  const { currency } = useExchangeRate();
  return (
    <View style={styles.header}>
      <View style={own.wide}>
        <SortItemView
          sort={sort}
          setSort={setSort}
          sortParam={{
            title: str('list_header.coin'),
            sortAsc: PickSort.baseAsc,
            sortDesc: PickSort.baseDesc,
            defaultAsc: true,
          }}
          sortParam2={{
            title: str('manual_import_exchange'),
            sortAsc: PickSort.exchangeAsc,
            sortDesc: PickSort.exchangeDesc,
            defaultAsc: true,
          }}
        />
        <SortItemView
          sort={sort}
          setSort={setSort}
          sortParam={{
            title: `${str('sort_price')}(${currency})`,
            sortAsc: PickSort.priceAsc,
            sortDesc: PickSort.priceDesc,
            defaultAsc: false,
          }}
        />
      </View>
      <SortItemView
        style={own.change}
        sort={sort}
        setSort={setSort}
        sortParam={{
          title: str('sort_changed'),
          sortAsc: PickSort.priceChangeAsc,
          sortDesc: PickSort.priceChangeDesc,
          defaultAsc: false,
        }}
      />
    </View>
  );
});

/**
 * `change` is as wide as the last column of the rows, so that its title ends above their boxes;
 * `wide` takes the rest.
 */
const own = StyleSheet.create({
  wide: { flex: 1, flexDirection: 'row', justifyContent: 'space-between' },
  change: { width: CHANGE_WIDTH, justifyContent: 'flex-end' },
});
