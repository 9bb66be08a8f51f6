/*
 * Draws one row of the list ranked by market value. The middle column has the coin's value,
 * converted with the exchange rate, above its share of the market; the right one has the price
 * above the change, both in the colour from useCoinFigures. The rank is the one that the item
 * carries, not the row's position.
 */
import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { formatPercent, SafeDecimal } from '@kestrelvane/trade_lib';
import { memo } from 'react';
import type { CoinCapItem } from '../../markets/CoinCapItem';
import I18nWrapper from '../../messages/I18nWrapper';
import { CoinName } from './CoinName';
import { CoinRow } from './CoinRow';
import { FigureColumn } from './FigureColumn';
import { useCoinFigures } from './useCoinFigures';

export const CoinCapItemView = memo(({ item }: { item: CoinCapItem }) => {
  const { exchangeRate } = useExchangeRate();
  const { price, change, colour } = useCoinFigures(item);
  const value = SafeDecimal.mul(item.total_value, exchangeRate);
  return (
    <CoinRow item={item}>
      <CoinName symbol={item.symbol} name={item.name} rank={item.rank} />
      <FigureColumn
        value={I18nWrapper.number2ShortString(value)}
        detail={formatPercent(item.cap_percent)}
      />
      <FigureColumn value={price} detail={change} valueStyle={colour} detailStyle={colour} />
    </CoinRow>
  );
});
