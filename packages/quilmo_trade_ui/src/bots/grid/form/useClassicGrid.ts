import type { GRID_TREND, GRID_TYPE } from '@kestrelvane/trade_lib';
import { type EditSource, GridClassicProcessor } from '@kestrelvane/trade_processors';
import { pairFiguresOf } from '../../gridKit/form/pairFigures';
import type { ClassicGridProps } from './classicGridTypes';

/** What the user has typed and chosen, as it stands in the fields. */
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
  /** Which of the two was touched last: it decides the investment. */
  source: EditSource;
  /** Invests the pair's coin too. Absent: the bot never touches the coins that the user holds. */
  useAllCoins?: boolean;
  triggerPrice?: string;
  stopLoss?: string;
  takeProfit?: string;
  slippage?: string;
  /** Another value fetches the least investment again. */
  refreshKey?: unknown;
}

/** The bot that a classic grid form describes now, with all that is wrong with it. */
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
    fields.useAllCoins === undefined ? '0' : baseAvailable,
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
