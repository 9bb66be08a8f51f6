import {
  type DecimalInput,
  type DecimalRounding,
  type ExchangeSymbol,
  NumberCommonUtils,
  SafeDecimal,
  toSymbol,
} from '@kestrelvane/trade_lib';

const DEFAULT_AMOUNT_DECIMALS = 6;

/** The part of the trade API of an exchange key that this file needs. */
interface SymbolSource {
  /** The exchange's pairs, sorted by base. */
  getDefaultSymbols(): ExchangeSymbol[];
}

/**
 * Finds the exchange's data on a pair, such as the decimals of its price. Accepts both spellings of
 * its name, "BTC/USDT" and "BTCUSDT", since exchanges differ.
 */
export function getSymbolPrecision(
  api: SymbolSource | null | undefined,
  base: string,
  quote: string,
): ExchangeSymbol | null {
  const found = api
    ?.getDefaultSymbols()
    .find(
      ({ symbol }) => symbol === base + quote || symbol.toUpperCase() === toSymbol(base, quote),
    );
  return found ?? null;
}

export function getAmountDecimal(
  api: SymbolSource | null | undefined,
  base: string,
  quote: string,
): number {
  return getSymbolPrecision(api, base, quote)?.amount ?? DEFAULT_AMOUNT_DECIMALS;
}

export function normalizeQuantity(
  api: SymbolSource | null | undefined,
  base: string,
  quote: string,
  quantity: DecimalInput,
  rounding: DecimalRounding = SafeDecimal.ROUND_DOWN,
): string {
  const decimals = Math.abs(getAmountDecimal(api, base, quote));
  return NumberCommonUtils.formatterDecimalToStr(quantity, decimals, rounding);
}

/** Rounds a price as the exchange requires: to a multiple of its price unit, or to its decimals. */
export function normalizePrice(
  api: SymbolSource | null | undefined,
  price: DecimalInput,
  base: string,
  quote: string,
): string {
  const { precision = 0, priceUnit } = getSymbolPrecision(api, base, quote) ?? {};
  if (precision && new SafeDecimal(priceUnit).greaterThan(0)) {
    const units = SafeDecimal.div(price, priceUnit).toDecimalPlaces(0, SafeDecimal.ROUND_FLOOR);
    return (units.equals(0) ? new SafeDecimal(1) : units).mul(priceUnit).toFixed();
  }
  const hasManyDecimals = base.toLowerCase() === 'btc' || quote.toLowerCase() === 'eth';
  return NumberCommonUtils.formatterDecimalToStr(price, precision || (hasManyDecimals ? 8 : 4));
}
