import type { Observable } from 'rxjs';
import type { ExchangeRoads } from '../api/AdapterContext';
import type { BalanceItem, FullBalance } from '../api/FullBalance';
import { notWritten } from '../api/notWritten';
import type { PublicTrade } from '../api/PublicTrade';
import type { BotAdapterContext } from './BotAdapterContext';

/** Amounts that the user's bots hold, by type; absent for none. */
export interface BotTypeBalance {
  ig?: string;
  twap?: string;
  aip?: string;
  trailing_stop?: string;
  grid_classic?: string;
  grid_pro?: string;
  /** The old grid's own amount; `grid` is the sum of four types. */
  grid_V1?: string;
  grid_loan?: string;
  grid_short?: string;
  grid_leverage?: string;
  grid?: string;
  grid_leverage_short?: string;
  smart_trade?: string;
  smart_rebalance?: string;
}

// The first four come here only when the operator's servers are to answer.
export const fetchBalances: (api: BotAdapterContext) => Observable<BalanceItem[]> = notWritten;
export const fetchFullBalance: (api: BotAdapterContext) => Observable<FullBalance> = notWritten;
export const getTrades: (
  api: BotAdapterContext,
  base: string,
  quote: string,
) => Observable<PublicTrade[]> = notWritten;
/** The check of a key that is in use already. */
export const checkPermissionNotFirst: (api: BotAdapterContext) => Observable<undefined> =
  notWritten;
/** The check of a new key, which gives its id in the vault. */
export const checkPermissionFirst: (api: BotAdapterContext) => Observable<string> = notWritten;

export const fetchFutureSymbolBalance: (
  api: BotAdapterContext,
  symbol: string,
) => Observable<BalanceItem[]> = notWritten;
export const getBotTypeBalance: (api: BotAdapterContext) => Observable<BotTypeBalance | undefined> =
  notWritten;
export const refreshTradingLimitInfoWithSymbol: (
  api: BotAdapterContext,
  base: string,
  quote: string,
) => void = notWritten;
export const getRefreshTradingLimitInfoObservable: (
  api: BotAdapterContext,
  ...pair: Parameters<ExchangeRoads['getRefreshTradingLimitInfoObservable']>
) => ReturnType<ExchangeRoads['getRefreshTradingLimitInfoObservable']> = notWritten;
export const queryDeptAvaliable: (api: BotAdapterContext, coin: string) => Observable<unknown> =
  notWritten;
export const queryLeverageTradeInfo: (
  api: BotAdapterContext,
  base: string,
  quote: string,
) => Observable<unknown> = notWritten;
