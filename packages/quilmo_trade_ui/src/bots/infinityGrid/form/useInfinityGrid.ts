import {
  type EditSource,
  GridInfinityProcessor,
  type InfinityGridParams,
} from '@kestrelvane/trade_processors';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

export interface InfinityPanelProps extends BaseTradingProps {
  /** A counter: each new value makes the form fetch the minimum investment again. */
  minimumRequests: number;
  onCreateOrder: (params: InfinityGridParams) => void;
}

export interface InfinityFields {
  lowerPrice: string;
  /** The profit per grid as a fraction: 0.01 is 1 %. */
  rate: string;
  invest: string;
  /** The slider's position: the fraction of the available balance to invest, from 0 to 1. */
  slider: number;
  source: EditSource;
  coinType: 'quote' | 'both';
  stopLoss?: string;
  takeProfit?: string;
}

/** Turns the fields of a form into the parameters of an infinity grid, and checks them. */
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

/**
 * The investment and its limits, in the form that `useProposeMinimum` and `useKeepInvestment` expect.
 */
export const investmentOf = ({ minInvest, investText, totalAvaliable }: InfinityGridParams) => ({
  minInvest,
  invest: investText,
  totalAvailable: totalAvaliable,
});
