import { NumberCommonUtils } from '@kestrelvane/trade_lib';
import { gridCard } from '../../gridKit/card/gridCard';

export const GridV3OrderCard = gridCard({ hidesProfitWhileWaiting: true });

export const GridProOrderCard = gridCard({
  investmentText: ({ totalCost }) => NumberCommonUtils.toNormalPrice(totalCost),
});

export const GridShortOrderCard = gridCard({ hasGapWithoutRows: true });
