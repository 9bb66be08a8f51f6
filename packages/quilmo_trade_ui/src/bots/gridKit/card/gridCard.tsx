/*
 * Makes card components for grid bots from a set of traits. The traits are merged over the
 * defaults once per call, and each render then looks up the order's inner grid, picks the layout
 * and hands everything to the view. An order without an inner grid draws nothing.
 */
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
  // The hook runs before the check for a missing grid, since React needs the same hooks on each
  // render.
  const layout = useGridOrderLayoutInfo(
    order.isRunning,
    TradeConfig.checkOrderOpeningOrClosing(order.innerStatus),
    grid?.isConditionAndNotTriggered ?? false,
  );
  return (
    grid && (
      <GridCardView {...card} grid={grid} traits={traits} layout={traits.fixedLayout ?? layout} />
    )
  );
};

const DEFAULT_TRAITS: GridCardTraits = {
  investmentText: ({ totalCost }: InnerOrderInfo) =>
    NumberCommonUtils.getFormatValueString(totalCost, 4),
  liquidationPrice: (price) => NumberCommonUtils.toNormalPrice(price),
  // Names the coin as the card's title does: the operator's HOT is Hydro.
  profitCoin: ({ base, baseDisplay, quote }, { earnCoin }) =>
    earnCoin === base ? baseDisplay : quote,
  showsCloseReason: true,
};

export const gridCard = (traits: Partial<GridCardTraits> = {}) => {
  // A trait passed as undefined still replaces its default, because the spread copies the key.
  const allTraits = { ...DEFAULT_TRAITS, ...traits };
  return orderProfitWrapped((card) => <GridFamilyCard {...card} traits={allTraits} />);
};
