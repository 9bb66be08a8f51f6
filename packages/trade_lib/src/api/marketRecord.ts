import type { SymbolLimit } from './exchangeSymbols';

/** One pair in an exchange's market list, as the services send it. */
export interface MarketRecord {
  symbol: string;
  base: string;
  quote: string;
  /** False for a pair that can't be traded; absent means that it can. */
  active?: boolean;
  limits?: SymbolLimit | null;
  /** Counts of decimals. */
  precision?: { price?: number | null; amount?: number | null; cost?: number | null } | null;
  marketOrderEnable?: boolean;
  info?: MarketInfo | null;
}

interface MarketInfo {
  filters?: readonly MarketFilter[] | null;
  price_unit?: number | string;
  price_increment?: number | string;
  maintenanceMarginRate?: number | string;
  riskIncrMmr?: number | string;
  riskBaseVol?: number | string;
  riskIncrVol?: number | string;
  contractSize?: number | string;
}

interface MarketFilter {
  multiplierUp?: number | string | null;
  multiplierDown?: number | string | null;
  multiplierDecimal?: number | string | null;
}
