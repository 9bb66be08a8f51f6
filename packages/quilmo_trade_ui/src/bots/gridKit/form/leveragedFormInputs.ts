import type { GridProParam, TradeAPIImpl } from '@kestrelvane/trade_lib';
import type { LeveragedFormInputs } from '@kestrelvane/trade_processors';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import type { GridInputs } from './gridInputs';
import { pairFiguresOf } from './pairFigures';

export interface LeveragedFormProps extends BaseTradingProps {
  orderType: GridProParam['type'];
}

interface LeveragedGridFields extends GridInputs {
  /** When this value changes, the minimum investment is fetched again. */
  refreshKey: unknown;
}

/**
 * The arguments that all `useUserParams` functions for grids with leverage have in common, in their
 * order.
 */
export const leveragedFormInputs = (
  form: LeveragedFormProps,
  fields: LeveragedGridFields,
): LeveragedFormInputs<TradeAPIImpl> => {
  const { currentPrice, baseAvailable, quoteAvailable } = pairFiguresOf(form);
  return [
    fields.trend,
    fields.upperPrice,
    fields.lowerPrice,
    fields.count,
    fields.invest,
    fields.slider,
    fields.gridType,
    baseAvailable,
    quoteAvailable,
    fields.triggerPrice,
    fields.stopLoss,
    fields.takeProfit,
    currentPrice,
    form.symbol,
    form.market,
    form.tradeAPI,
    form.orderType,
    fields.leverage,
    fields.source,
    fields.slippage,
    fields.refreshKey,
  ];
};
