import type { Observable } from 'rxjs';
import { notWritten } from '../api/notWritten';
import type { BotAdapterContext } from './BotAdapterContext';

/** Profit that can be taken out of a running bot. */
export interface ReleasableProfit {
  orderId: string;
  orderType: string;
  base: string;
  quote: string;
  maxAmount: number | string;
  symbol: string;
  withdrawCurrency: string;
}

export interface TodayBotAsset {
  assetsTotalInUSD: number;
  base: string;
  quote: string;
  baseDisplay: string;
  kvOrderId: string;
  kvOrderType: string;
  exchange: string;
  investment: number;
  profitToday: number;
  /** The bot's share in all investments, in per cent. */
  investPercent: number;
  historyProfit: number;
  subKvOrderType?: string;
  isLeverage: boolean;
}

export interface TodayAssetSummary {
  /** The largest investment first. */
  botAssets: TodayBotAsset[];
  initAssets: number;
  withdraw: number;
  deposit: number;
}

/** By pair, "BTC_USDT". */
export type LeverageConfig = Record<string, { leverage_ratios: number[] }>;

export const getAllReleaseProfit: (api: BotAdapterContext) => Observable<ReleasableProfit[]> =
  notWritten;
export const queryCurrentDayProfitAndLoss: (
  api: BotAdapterContext,
) => Observable<TodayAssetSummary> = notWritten;
export const queryLeverageSupportedConfig: (api: BotAdapterContext) => Observable<LeverageConfig> =
  notWritten;
