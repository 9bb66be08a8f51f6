/*
 * Draws the card of a classic grid order by passing fixed traits and a fixed layout to the shared
 * grid card. The exported component adds the profit wrapper and, outside it, the retry wrapper.
 */
import { getGridInnerOrder, NumberCommonUtils } from '@kestrelvane/trade_lib';
import type { CardLayoutInfo } from '../../card/cardLayout';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import { RetryViewHOC } from '../../card/RetryViewHOC';
import { GridCardView } from '../../gridKit/card/GridCardView';
import { DEFAULT_TRAITS } from '../../gridKit/card/gridCard';
import type { GridCardTraits } from '../../gridKit/card/gridCardTraits';

/**
 * The defaults are spread first, so the entries below replace them.
 */
const traits: GridCardTraits = {
  ...DEFAULT_TRAITS,
  investmentText: ({ totalInvest }) => NumberCommonUtils.getFormatValueString(totalInvest, 4),
  profitCoin: ({ quote }) => quote,
  hidesProfitWhileWaiting: true,
  showsCloseReason: false,
};

/**
 * Which parts this card shows. It has no chart, and the card mode that the user has chosen changes
 * nothing.
 */
const layout: CardLayoutInfo = { lineChartShow: false, paramShow: true, tranShow: true };

/**
 * Renders nothing when the order contains no grid.
 */
const ClassicCard = (props: WrappedCardProps) => {
  const grid = getGridInnerOrder(props.exchangeOrder);
  return grid && <GridCardView {...props} grid={grid} traits={traits} layout={layout} />;
};

export const GridClassicOrderCard = RetryViewHOC(orderProfitWrapped(ClassicCard));
