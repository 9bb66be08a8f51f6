/*
 * Defines the spot grid cards by the traits in which each differs from what the shared `gridCard`
 * provides.
 */
import { NumberCommonUtils } from '@kestrelvane/trade_lib';
import { RetryViewHOC } from '../../card/RetryViewHOC';
import { gridCard } from '../../gridKit/card/gridCard';

export const GridV3OrderCard = gridCard({ hidesProfitWhileWaiting: true });

export const GridProOrderCard = gridCard({
  investmentText: ({ totalCost }) => NumberCommonUtils.toNormalPrice(totalCost),
});

export const GridShortOrderCard = gridCard({ hasGapWithoutRows: true });

/**
 * Besides its own texts, this card sets a fixed layout, and it is the one wrapped in
 * `RetryViewHOC`.
 */
export const GridClassicOrderCard = RetryViewHOC(
  gridCard({
    investmentText: ({ totalInvest }) => NumberCommonUtils.getFormatValueString(totalInvest, 4),
    profitCoin: ({ quote }) => quote,
    hidesProfitWhileWaiting: true,
    showsCloseReason: false,
    fixedLayout: { lineChartShow: false, paramShow: true, tranShow: true },
  }),
);
