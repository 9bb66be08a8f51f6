import type { GRID_TREND, GRID_TYPE } from '@kestrelvane/trade_lib';
import { type EditSource, GridClassicProcessor } from '@kestrelvane/trade_processors';
import { pairFiguresOf } from '../../gridKit/form/pairFigures';
import type { ClassicGridProps } from './classicGridTypes';

interface ClassicGridFields {
  earnCoin: string;
  earnCoinDisplay: string;
  trend: GRID_TREND;
  upperPrice: string;
  lowerPrice: string;
  count: string;
  gridType: GRID_TYPE;
  invest: string;
  slider: number;
  source: EditSource;
  /** Whether the bot invests both coins of the pair. By default, it invests one. */
  useAllCoins?: boolean;
  triggerPrice?: string;
  stopLoss?: string;
  takeProfit?: string;
  slippage?: string;
  /** When this value changes, the minimum investment is fetched again. */
  refreshKey?: unknown;
}

/** Calculates and checks the parameters of the grid that the user describes in the form. */
export const useClassicGrid = (form: ClassicGridProps, fields: ClassicGridFields) => {
  const { currentPrice, baseAvailable, quoteAvailable } = pairFiguresOf(form);
  return GridClassicProcessor.useUserParams(
    fields.earnCoin,
    fields.earnCoinDisplay,
    fields.trend,
    fields.upperPrice,
    fields.lowerPrice,
    fields.count,
    fields.invest,
    fields.slider,
    fields.gridType,
    form.maxCount,
    baseAvailable,
    quoteAvailable,
    fields.useAllCoins ?? false,
    fields.triggerPrice ?? '',
    fields.stopLoss ?? '',
    fields.takeProfit ?? '',
    currentPrice,
    form.symbol,
    form.market,
    form.tradeAPI,
    form.orderType,
    fields.source,
    fields.slippage ?? '',
    fields.refreshKey,
  );
};
