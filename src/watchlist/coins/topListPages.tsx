/*
 * Provides two pages of top coins on the basis of TopList, one for changes and one for the
 * rankings with a position in each row. Both read order and sort from the route and pass them on.
 * The first has fixed titles and rows, while the second looks its titles up by order.
 */
import { useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import type { CoinCapItem } from '../../markets/CoinCapItem';
import { ChangeTopListItemView } from './ChangeTopListItemView';
import { TopList, type TopListColumns } from './TopList';
import { TopListItemView } from './TopListItemView';

export interface TopListParams {
  /** The figure that the coins are ranked by. */
  order: string;
  /** The direction of the ranking; "desc" by default. */
  sort?: 'asc' | 'desc';
}

/**
 * Shared by several rankings below, so an edit changes the header of each of them.
 */
const rankAndCoin = ['pedia.rank', 'list_header.coin'];
/**
 * The order matters: the rows draw the value above the volume, and the titles follow them.
 */
const valueAndVolume = ['list_header.cap', 'list_header.volume'];

/**
 * Change comes before price because ChangeTopListItemView puts the change on top. The left title
 * has no rank, as those rows show none.
 */
const ofChanges: TopListColumns = {
  left: ['list_header.coin'],
  middle: valueAndVolume,
  right: ['list_header.change', 'sort_price'],
};

/**
 * A Map finds just the keys set here, whereas a plain object would also return inherited members
 * for a name such as "constructor".
 */
const columnsByOrder = new Map<string, TopListColumns>([
  ['change', ofChanges],
  [
    'volume',
    {
      left: rankAndCoin,
      middle: ['list_header.cap'],
      right: ['list_header.volume', 'sort_price'],
    },
  ],
  [
    'turnover_rate',
    {
      left: rankAndCoin,
      middle: valueAndVolume,
      right: ['list_header.turnover_rate', 'sort_price'],
    },
  ],
]);

/**
 * Needs nothing from the route, so it can stand outside the page and remain the same function at
 * each render.
 */
const renderChange = (item: CoinCapItem) => <ChangeTopListItemView item={item} />;

export const ChangeTopListPage = () => {
  const { order = 'change', sort } = useRouteParams<TopListParams>();
  return <TopList order={order} sort={sort} columns={ofChanges} renderRow={renderChange} />;
};

/**
 * The page with the top coins ranked by volume or turnover rate. Each row shows the coin's rank.
 */
export const TopListPage = () => {
  const { order = '', sort } = useRouteParams<TopListParams>();
  return (
    <TopList
      order={order}
      sort={sort}
      columns={columnsByOrder.get(order) ?? { ...ofChanges, left: rankAndCoin }}
      renderRow={(item, index) => <TopListItemView item={item} index={index} order={order} />}
    />
  );
};
