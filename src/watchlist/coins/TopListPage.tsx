/*
 * Chooses the titles and the row component for a ranking from the route's parameters and leaves
 * the rest to TopList. The titles and the row of one ranking stand side by side in a table,
 * because each title must name the figure at the same place in the row.
 */
import { useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { ChangeTopListItemView } from './ChangeTopListItemView';
import { TopList, type TopListProps } from './TopList';
import { TopListItemView } from './TopListItemView';
import type { TopListOrder } from './useTopListData';

export interface TopListParams {
  /**
   * Must be a key of the table below, which has no fallback entry. When the route leaves it out,
   * the page ranks by change.
   */
  order: TopListOrder;
  /** The direction of the ranking; "desc" by default. */
  sort?: 'asc' | 'desc';
}

/**
 * The Record type demands an entry for each TopListOrder, so a new order doesn't compile until it
 * has titles and a row. Titles are listed from the upper to the lower figure of a column.
 */
const lists: Record<TopListOrder, Pick<TopListProps, 'columns' | 'renderRow'>> = {
  change: {
    columns: {
      left: ['list_header.coin'],
      middle: ['list_header.cap', 'list_header.volume'],
      right: ['list_header.change', 'sort_price'],
    },
    // Takes no index, since these rows show no position and their left title has no rank.
    renderRow: (item) => <ChangeTopListItemView item={item} />,
  },
  volume: {
    columns: {
      left: ['pedia.rank', 'list_header.coin'],
      middle: ['list_header.cap'],
      right: ['list_header.volume', 'sort_price'],
    },
    renderRow: (item, index) => <TopListItemView item={item} index={index} order="volume" />,
  },
  turnover_rate: {
    columns: {
      left: ['pedia.rank', 'list_header.coin'],
      middle: ['list_header.cap', 'list_header.volume'],
      right: ['list_header.turnover_rate', 'sort_price'],
    },
    renderRow: (item, index) => <TopListItemView item={item} index={index} order="turnover_rate" />,
  },
};

/** A page with the top coins, ranked by one figure. */
export const TopListPage = () => {
  const { order = 'change', sort } = useRouteParams<TopListParams>();
  return <TopList order={order} sort={sort} {...lists[order]} />;
};
