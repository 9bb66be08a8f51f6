import { GridInfinityProcessor, type InfinityGridParams } from '@kestrelvane/trade_processors';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

export interface InfinityPanelProps extends BaseTradingProps {
  /** Grows whenever the least investment is to be fetched again. */
  minimumRequests: number;
  onCreateOrder: (params: InfinityGridParams) => void;
}

/** What stands in the fields of an infinity grid's panel. */
export interface InfinityFields {
  lowerPrice: string;
  /** Of each grid, as a fraction. */
  rate: string;
  invest: string;
  /** The part of what is available, from 0 to 1. */
  slider: number;
  /** Which of the two was touched last: it decides the investment. */
  source: 'text' | 'slider';
  /** The pair's coin may be invested too. */
  coinType: 'quote' | 'both';
  stopLoss?: string;
  takeProfit?: string;
}

/** The bot that a panel describes now, with all that is wrong with it. */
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

/** The investment by the names that the other grids have for it. */
export const investmentOf = ({ investText, totalAvaliable }: InfinityGridParams) => ({
  invest: investText,
  totalAvailable: totalAvaliable,
});
