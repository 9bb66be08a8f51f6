import { GridInfinityProcessor, type InfinityGridParams } from '@kestrelvane/trade_processors';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

export interface InfinityPanelProps extends BaseTradingProps {
  /** The minimum investment is fetched again when this value changes. */
  minimumRequests: number;
  onCreateOrder: (params: InfinityGridParams) => void;
}

/** The values of the fields in an infinity grid's panel. */
export interface InfinityFields {
  lowerPrice: string;
  /** The profit of each grid, as a fraction. */
  rate: string;
  invest: string;
  /** The fraction of the available balance, from 0 to 1. */
  slider: number;
  /** The control that the user changed last, text field or slider, decides the investment. */
  source: 'text' | 'slider';
  /** The coins to invest: only the quote coin, or both. */
  coinType: 'quote' | 'both';
  stopLoss?: string;
  takeProfit?: string;
}

/** The parameters of the grid that a panel describes, with the results of all checks. */
export const useInfinityGrid = (form: InfinityPanelProps, fields: InfinityFields) =>
  GridInfinityProcessor.useUserParams(
    fields.lowerPrice,
    fields.invest,
    fields.stopLoss ?? '',
    fields.takeProfit ?? '',
    fields.slider,
    fields.source,
    fields.rate,
    form.balance.baseAvailable,
    form.balance.quoteAvailable,
    fields.coinType,
    form.ticker.latest,
    form.symbol,
    form.market,
    form.tradeAPI,
    form.orderType,
    form.minimumRequests,
  );

/** The investment with the field names of the other grids. */
export const investmentOf = ({ investText, totalAvaliable }: InfinityGridParams) => ({
  invest: investText,
  totalAvailable: totalAvaliable,
});
