/*
 * Builds the cards for several kinds of grid orders from one component. Each kind is only a set of
 * traits: `gridCard` binds them to `GridFamilyCard`, which reads the grid and the layout from the
 * order.
 */
import { getGridInnerOrder, type InnerOrderInfo, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { useGridOrderLayoutInfo } from '../../card/cardLayout';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import TradeConfig from '../../card/TradeConfig';
import { GridCardView } from '../../gridKit/card/GridCardView';
import type { GridCardTraits } from '../../gridKit/card/gridCardTraits';

const { getFormatValueString, toNormalPrice } = NumberCommonUtils;

const GridFamilyCard = ({ traits, ...card }: WrappedCardProps & { traits: GridCardTraits }) => {
  const { exchangeOrder: order } = card;
  const grid = getGridInnerOrder(order);
  // The hook has to run on every render, so it comes before the check for a missing grid and copes
  // with one by taking `false`.
  const layout = useGridOrderLayoutInfo(
    order.isRunning,
    TradeConfig.checkOrderOpeningOrClosing(order.innerStatus),
    grid?.isConditionAndNotTriggered ?? false,
  );
  return grid && <GridCardView {...card} grid={grid} traits={traits} layout={layout} />;
};

/**
 * Call this at module level only: a call while rendering would create a new component type each
 * time, and React would remount the card.
 */
const gridCard = (traits: GridCardTraits) =>
  orderProfitWrapped((card) => <GridFamilyCard {...card} traits={traits} />);

const spotGrid: GridCardTraits = {
  investmentText: ({ totalCost }: InnerOrderInfo) => getFormatValueString(totalCost, 4),
  countedIn: (_order, { earnCoin }) => earnCoin,
  tellsCloseReason: true,
};

const borrowingGrid: GridCardTraits = { ...spotGrid, isBorrowing: true };

export const GridV3OrderCard = gridCard({ ...spotGrid, hidesProfitWhileWaiting: true });

export const GridProOrderCard = gridCard({
  ...spotGrid,
  investmentText: ({ totalCost }) => toNormalPrice(totalCost),
});

export const GridShortOrderCard = gridCard({
  ...spotGrid,
  // When the profit is counted in the base coin, its display name is shown; otherwise the quote
  // coin.
  countedIn: ({ base, baseDisplay, quote }, { earnCoin }) =>
    earnCoin === base ? baseDisplay : quote,
  hasGapWithoutRows: true,
});

export const GridLoanOrderCard = gridCard(borrowingGrid);
export const GridLeverageOrderCard = gridCard(borrowingGrid);
export const GridLeverageShortOrderCard = gridCard(borrowingGrid);
