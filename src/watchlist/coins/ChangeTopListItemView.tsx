/*
 * Draws one row of the list ranked by change: market value above 24-hour volume in the middle,
 * change above price on the right. The last two share the colour from useCoinFigures. CoinName
 * gets no rank, so the row starts with the icon.
 */
import { memo } from 'react';
import type { CoinCapItem } from '../../markets/CoinCapItem';
import I18nWrapper from '../../messages/I18nWrapper';
import { CoinName } from './CoinName';
import { CoinRow } from './CoinRow';
import { FigureColumn } from './FigureColumn';
import { useCoinFigures } from './useCoinFigures';

const { number2ShortString } = I18nWrapper;

export const ChangeTopListItemView = memo(({ item }: { item: CoinCapItem }) => {
  const { price, change, colour } = useCoinFigures(item);
  return (
    <CoinRow item={item}>
      <CoinName symbol={item.symbol} name={item.name} />
      <FigureColumn
        value={number2ShortString(item.total_value)}
        detail={number2ShortString(item.volume_24h)}
      />
      <FigureColumn value={change} detail={price} valueStyle={colour} detailStyle={colour} />
    </CoinRow>
  );
});
