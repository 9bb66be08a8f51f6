/** Bounds of one figure of an order; null or absent means unbounded. */
export interface SymbolRange {
  min?: number | null;
  max?: number | null;
}

export interface SymbolLimit {
  amount?: SymbolRange;
  price?: SymbolRange;
  cost?: SymbolRange;
  spending?: SymbolRange;
  dumping?: SymbolRange;
}

/** One tradable pair of one exchange. */
export interface ExchangeSymbol {
  /** The pair's name in the exchange's own market list. */
  symbol: string;
  base: string;
  quote: string;
  baseDisplay: string;
  isLeverage: boolean;
  isSpot: boolean;
  limit?: SymbolLimit;
  /** Decimals of a price. */
  precision: number;
  /** Decimals of an amount. */
  amount: number;
  /** Decimals of a cost. */
  precisionCost?: number;
  marketOrderEnable: boolean;
  multiplierDown?: number;
  multiplierUp?: number;
  multiplierDecimal?: number | string;
  /** Prices must be multiples of this unit, on the exchanges that have one. */
  priceUnit?: number | string;
  maintenanceMarginRate?: number | string;
  riskIncrMmr?: number | string;
  riskBaseVol?: number | string;
  riskIncrVol?: number | string;
  contractSize?: number | string;
}

/** The two coins of a pair, by their names on the exchange. */
export interface Pair {
  base: string;
  quote: string;
}

/** A pair as orders and tickers name it: "BTC/USDT". */
export function toSymbol(base: string, quote: string): string {
  return `${base.toUpperCase()}/${quote.toUpperCase()}`;
}
