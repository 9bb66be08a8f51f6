import { ExchangeID } from '../exchanges/ExchangeID';
import type { MarketOrderSupportDesc } from '../exchanges/marketOrderSupportDesc';
import { parseDisplay } from './display';
import type { ExchangeSymbol, SymbolLimit, SymbolRange } from './exchangeSymbols';

type Figure = number | string;

/** One pair in an exchange's market list, as the services send it. */
export interface MarketRecord {
  symbol: string;
  base: string;
  quote: string;
  /** Whether the pair can be traded; absent means that it can. */
  active?: boolean;
  limits?: SymbolLimit | null;
  /** How many decimals prices, amounts and costs may have. */
  precision?: { price?: number | null; amount?: number | null; cost?: number | null } | null;
  marketOrderEnable?: boolean;
  info?: MarketInfo | null;
}

export interface MarketInfo {
  filters?: readonly MarketFilter[] | null;
  price_unit?: Figure;
  price_increment?: Figure;
  maintenanceMarginRate?: Figure;
  riskIncrMmr?: Figure;
  riskBaseVol?: Figure;
  riskIncrVol?: Figure;
  contractSize?: Figure;
}

interface MarketFilter {
  multiplierUp?: Figure | null;
  multiplierDown?: Figure | null;
  multiplierDecimal?: Figure | null;
}

const DEFAULT_DECIMALS = 8;
const UNBOUNDED: SymbolRange = { min: null, max: null };

/** The minimum cost of Bittrex pairs in BTC, which the exchange doesn't report. */
export const BITTREX_BTC_COST = 0.0005;

export function isBittrexBtc(market: string, quote: string): boolean {
  return market.toLowerCase() === ExchangeID.BITTREX && quote.toUpperCase() === 'BTC';
}

const decimals = (count: number | null | undefined) => Math.abs(count ?? DEFAULT_DECIMALS);

function limitOf({ limits, quote }: MarketRecord, market: string): SymbolLimit | undefined {
  if (!limits) return undefined;
  return {
    amount: limits.amount,
    price: limits.price,
    cost: isBittrexBtc(market, quote) ? { min: BITTREX_BTC_COST } : (limits.cost ?? UNBOUNDED),
    spending: limits.spending ?? UNBOUNDED,
    dumping: limits.dumping ?? UNBOUNDED,
  };
}

/**
 * How far an order's price may be from the market price. The exchange sends the three numbers in
 * several records, its "filters".
 */
function multipliersOf(info: MarketInfo) {
  const merged: MarketFilter = Object.assign({}, ...(info.filters ?? []));
  return {
    multiplierUp: Number(merged.multiplierUp || 0),
    multiplierDown: Number(merged.multiplierDown || 0),
    multiplierDecimal: merged.multiplierDecimal || 0,
  };
}

function priceUnitOf(info: MarketInfo, market: string): Figure | undefined {
  if (market === ExchangeID.BITHUMB) return info.price_unit;
  if (market === ExchangeID.PROBIT && info.price_increment) return Number(info.price_increment);
  return undefined;
}

export function convertMarketRecord(
  record: MarketRecord,
  market: string,
  { futureTag }: Pick<MarketOrderSupportDesc, 'futureTag'>,
): ExchangeSymbol {
  const { symbol, base, quote, precision, marketOrderEnable } = record;
  const info = record.info ?? {};
  return {
    symbol,
    base,
    quote,
    ...parseDisplay(base, quote, market, futureTag),
    limit: limitOf(record, market),
    precision: decimals(precision?.price),
    amount: decimals(precision?.amount),
    precisionCost: typeof precision?.cost === 'number' ? Math.abs(precision.cost) : undefined,
    marketOrderEnable: marketOrderEnable ?? true,
    ...multipliersOf(info),
    priceUnit: priceUnitOf(info, market),
    maintenanceMarginRate: info.maintenanceMarginRate,
    riskIncrMmr: info.riskIncrMmr,
    riskBaseVol: info.riskBaseVol,
    riskIncrVol: info.riskIncrVol,
    contractSize: info.contractSize,
  };
}
