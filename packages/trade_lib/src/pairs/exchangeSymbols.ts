/**
 * The smallest and the largest price, amount or cost that an exchange accepts for an order. Null or
 * absent means no limit.
 */
export interface SymbolRange {
  min?: number | null;
  max?: number | null;
}

export interface SymbolLimit {
  amount?: SymbolRange;
  price?: SymbolRange;
  cost?: SymbolRange;
  /** Limits the cost of a purchase at the market price. */
  spending?: SymbolRange;
  /** Limits the amount of a sale at the market price. */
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
  /** How many decimals a price may have. */
  precision: number;
  /** How many decimals an amount may have. */
  amount: number;
  /** How many decimals a cost may have. */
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
