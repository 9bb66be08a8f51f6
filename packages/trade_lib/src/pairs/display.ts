import { ExchangeID } from '../exchanges/ExchangeID';
import type { ExchangeSymbol, Pair } from './exchangeSymbols';

interface SymbolDisplay {
  baseDisplay: string;
  /** Whether the base is a leveraged token. */
  isLeverage: boolean;
  isSpot: boolean;
}

export interface LeverageInfo {
  /** The coin that the leveraged token follows. */
  base: string;
  /** The leverage of the token, as a single digit. */
  leverage: string;
  isLong: boolean;
}

/** The operator's exchange names its leveraged tokens with a last "P" (rising) or "M" (falling). */
const LEVERAGED_TOKEN = /\d[MP]$/;

/** Splits "BTC/USDT" into its two coins. Both are empty when there is no "/". */
export function TransferToSymbol(symbol: string): Pair {
  const [base = '', quote] = symbol.split('/');
  return quote === undefined ? { base: '', quote: '' } : { base, quote };
}

/** The name under which the operator's spot exchange shows a coin. */
export function parseBaseDisplay(base: string): string {
  if (LEVERAGED_TOKEN.test(base)) return base.slice(0, -1) + (base.endsWith('P') ? 'L' : 'S');
  if (base.startsWith('INCH')) return `1${base}`;
  if (base.startsWith('HOT')) return 'HYDRO';
  if (base === 'MBTC') return 'mBTC';
  if (base === 'METH') return 'mETH';
  return base;
}

export function parseDisplay(
  base: string,
  quote: string,
  exchange: string,
  futureTag?: string,
): SymbolDisplay {
  const isOperatorExchange = exchange === ExchangeID.QUILMOV2;
  const display = {
    baseDisplay: isOperatorExchange ? parseBaseDisplay(base) : base,
    isLeverage: isOperatorExchange && LEVERAGED_TOKEN.test(base),
    isSpot: true,
  };
  if (futureTag && (base.endsWith(futureTag) || quote.endsWith(futureTag))) {
    display.isSpot = false;
    const tagAt = base.indexOf(futureTag);
    if (tagAt >= 0) display.baseDisplay = base.slice(0, tagAt);
  }
  return display;
}

type Displayed = Pick<ExchangeSymbol, 'baseDisplay' | 'isLeverage'>;

/** Reads a leveraged token's shown name: "BTC3L" is BTC, three times, rising. */
export function parseLeverageInfo(order: Displayed): LeverageInfo | undefined {
  if (!order.isLeverage) return undefined;
  const { baseDisplay } = order;
  return {
    base: baseDisplay.slice(0, -2),
    leverage: baseDisplay.slice(-2, -1),
    isLong: baseDisplay.endsWith('L'),
  };
}

/** The coin that an order trades: the one that a leveraged token follows, or the base itself. */
export function getCurrencyBase(order: Displayed): string {
  return parseLeverageInfo(order)?.base ?? order.baseDisplay;
}
