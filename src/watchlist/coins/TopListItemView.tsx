import { formatPercent } from '@kestrelvane/trade_lib';
import { memo } from 'react';
import type { CoinCapItem } from '../../markets/CoinCapItem';
import I18nWrapper from '../../messages/I18nWrapper';
import { CoinName } from './CoinName';
import { CoinRow } from './CoinRow';
import { FigureColumn } from './FigureColumn';
import { useCoinFigures } from './useCoinFigures';

const { number2ShortString } = I18nWrapper;

interface TopListItemViewProps {
  item: CoinCapItem;
  index: number;
  order: string;
}

export const TopListItemView = memo(({ item, index, order }: TopListItemViewProps) => {
  const { price, change, colour } = useCoinFigures(item);
  const volume = number2ShortString(item.volume_24h);

  const rankedFigure = () => {
    if (order === 'volume') return { value: volume, valueStyle: colour };
    if (order === 'turnover_rate') return { value: formatPercent(item.turnover_rate) };
    return { value: change, valueStyle: colour };
  };

  return (
    <CoinRow item={item}>
      <CoinName
        symbol={item.symbol}
        name={item.name}
        rank={order === 'change' ? undefined : index + 1}
      />
      <FigureColumn
        value={number2ShortString(item.total_value)}
        detail={order === 'volume' ? undefined : volume}
      />
      <FigureColumn {...rankedFigure()} detail={price} detailStyle={colour} />
    </CoinRow>
  );
});
