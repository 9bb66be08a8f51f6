/*
 * Draws a row for the lists ranked by volume or turnover rate. Both variants share the coin's
 * name, position, value and price, and differ in where the volume stands and what the right column
 * leads with. The figure that ranks the list is always the upper one on the right, matching the
 * titles in TopListPage.
 */
import { formatPercent } from '@kestrelvane/trade_lib';
import { memo } from 'react';
import type { CoinCapItem } from '../../markets/CoinCapItem';
import I18nWrapper from '../../messages/I18nWrapper';
import { CoinName } from './CoinName';
import { CoinRow } from './CoinRow';
import { FigureColumn } from './FigureColumn';
import { useCoinFigures } from './useCoinFigures';
import type { TopListOrder } from './useTopListData';

const { number2ShortString } = I18nWrapper;

interface TopListItemViewProps {
  item: CoinCapItem;
  index: number;
  /**
   * Rows ranked by change have their own component, ChangeTopListItemView. Here, whatever isn't
   * volume is drawn as turnover rate.
   */
  order: Exclude<TopListOrder, 'change'>;
}

/** A row of a list that is ranked by volume or turnover rate. It begins with the coin's position. */
export const TopListItemView = memo(({ item, index, order }: TopListItemViewProps) => {
  // The colour follows the sign of the price change. It marks the volume and the price in one
  // variant, but just the price in the other, where the turnover rate keeps the normal colour.
  const { price, colour } = useCoinFigures(item);
  const value = number2ShortString(item.total_value);
  const volume = number2ShortString(item.volume_24h);
  return (
    <CoinRow item={item}>
      <CoinName symbol={item.symbol} name={item.name} rank={index + 1} />
      {order === 'volume' ? (
        <>
          <FigureColumn value={value} />
          <FigureColumn value={volume} detail={price} valueStyle={colour} detailStyle={colour} />
        </>
      ) : (
        <>
          <FigureColumn value={value} detail={volume} />
          <FigureColumn
            value={formatPercent(item.turnover_rate)}
            detail={price}
            detailStyle={colour}
          />
        </>
      )}
    </CoinRow>
  );
});
