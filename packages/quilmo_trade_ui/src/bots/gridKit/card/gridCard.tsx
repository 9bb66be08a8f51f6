import { getGridInnerOrder, type InnerOrderInfo, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { useGridOrderLayoutInfo } from '../../card/cardLayout';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import TradeConfig from '../../card/TradeConfig';
import { GridCardView } from './GridCardView';
import type { GridCardTraits } from './gridCardTraits';

const GridFamilyCard = ({ traits, ...card }: WrappedCardProps & { traits: GridCardTraits }) => {
  const { exchangeOrder: order } = card;
  const grid = getGridInnerOrder(order);
  const layout = useGridOrderLayoutInfo(
    order.isRunning,
    TradeConfig.checkOrderOpeningOrClosing(order.innerStatus),
    grid?.isConditionAndNotTriggered ?? false,
  );
  return grid && <GridCardView {...card} grid={grid} traits={traits} layout={layout} />;
};

/** What most grids have in common; a kind of grid names what it has differently. */
export const usualGrid: GridCardTraits = {
  investmentText: ({ totalCost }: InnerOrderInfo) =>
    NumberCommonUtils.getFormatValueString(totalCost, 4),
  liquidationPrice: (price) => NumberCommonUtils.toNormalPrice(price),
  countedIn: (_order, { earnCoin }) => earnCoin,
  tellsCloseReason: true,
};

/** Makes the card of one kind of grid. */
export const gridCard = (traits: Partial<GridCardTraits> = {}) => {
  const all = { ...usualGrid, ...traits };
  return orderProfitWrapped((card) => <GridFamilyCard {...card} traits={all} />);
};
