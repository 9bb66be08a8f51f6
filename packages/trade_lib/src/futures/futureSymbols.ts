import { numberOrAbsent, type WireNumber } from '../checks/wireValues';
import type { ExchangeSymbol, SymbolLimit } from '../pairs/exchangeSymbols';
import type { MarketRecord } from '../pairs/marketRecord';

interface WireRange {
  min?: WireNumber;
  max?: WireNumber;
}

/** An entry in the futures service's list of pairs. Its limits may be texts. */
export interface FutureMarketRecord extends Omit<MarketRecord, 'limits'> {
  limits?: Partial<Record<keyof SymbolLimit, WireRange>> | null;
}

/**
 * Length of the tag, such as ".SWAP", at the end of a futures pair's base. Screens leave the tag
 * out.
 */
const TAG_LENGTH = 5;
const DEFAULT_DECIMALS = 8;

const readRange = (range: WireRange = {}) => ({
  max: numberOrAbsent(range.max) ?? null,
  min: numberOrAbsent(range.min) ?? null,
});

const wholeNumber = (value: number) => Math.abs(Math.trunc(Number(value)));

/** Reads the futures pairs of an exchange. Some exchanges name the base without a tag. */
export function readFutureSymbols(records: readonly FutureMarketRecord[]): ExchangeSymbol[] {
  const isTagged = records.every(({ base }) => base.length > TAG_LENGTH);
  return records.map((record) => readFutureSymbol(record, isTagged));
}

function readFutureSymbol(record: FutureMarketRecord, isTagged: boolean): ExchangeSymbol {
  const { symbol, base, quote, limits, precision, marketOrderEnable = true } = record;
  return {
    symbol,
    base,
    quote,
    baseDisplay: isTagged ? base.slice(0, -TAG_LENGTH) : base,
    isLeverage: false,
    isSpot: false,
    limit: limits
      ? {
          amount: readRange(limits.amount),
          price: readRange(limits.price),
          cost: readRange(limits.cost),
          spending: readRange(limits.spending),
          dumping: readRange(limits.dumping),
        }
      : undefined,
    precision: wholeNumber(precision?.price ?? DEFAULT_DECIMALS),
    amount: wholeNumber(precision?.amount ?? DEFAULT_DECIMALS),
    precisionCost: precision?.cost == null ? undefined : wholeNumber(precision.cost),
    marketOrderEnable,
  };
}
