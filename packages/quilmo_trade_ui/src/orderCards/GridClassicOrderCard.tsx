/*
 * Draws a grid bot's card by handing GridCardView the inner grid order together with fixed traits
 * and a fixed layout. RetryViewHOC is the outermost wrapper, around orderProfitWrapped, which in
 * turn wraps ClassicCard.
 */
import { getGridInnerOrder, NumberCommonUtils } from '@kestrelvane/trade_lib';
import type { CardLayoutInfo } from '../orderList/cardLayout';
import { GridCardView } from './GridCardView';
import type { GridCardTraits } from './gridCardTraits';
import type { WrappedCardProps } from './OrderProfitProps';
import { orderProfitWrapped } from './orderProfitWrapped';
import { RetryViewHOC } from './RetryViewHOC';

const traits: GridCardTraits = {
  investmentText: ({ totalInvest }) => NumberCommonUtils.getFormatValueString(totalInvest, 4),
  countedIn: ({ quote }) => quote,
  hidesProfitWhileWaiting: true,
};

/** This card looks the same in every mode, and has no chart. */
const layout: CardLayoutInfo = { lineChartShow: false, paramShow: true, tranShow: true };

const ClassicCard = (props: WrappedCardProps) => {
  // An order without an inner grid order gives a falsy value here, and then no card is drawn.
  const grid = getGridInnerOrder(props.exchangeOrder);
  return grid && <GridCardView {...props} grid={grid} traits={traits} layout={layout} />;
};

export const GridClassicOrderCard = RetryViewHOC(orderProfitWrapped(ClassicCard));
