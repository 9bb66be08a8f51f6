import {
  type DecimalInput,
  type DecimalRounding,
  type ExchangeSymbol,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';

type PairLookup = Pick<TradeAPIImpl, 'getSymbol'>;
/** A pair, with or without its decimals: some callers know only its two coins. */
type PairDecimals = Pick<ExchangeSymbol, 'base' | 'quote'> &
  Partial<Pick<ExchangeSymbol, 'precision' | 'amount'>>;

/**
 * The decimals of a pair's prices. 0 counts as unknown: then the exchange's list of pairs is used,
 * or else a default.
 */
const priceDecimals = (api: PairLookup, { base, quote, precision }: PairDecimals): number =>
  precision ||
  api.getSymbol(base, quote)?.precision ||
  (quote === 'BTC' || quote === 'ETH' ? 8 : 4);

const amountDecimals = (api: PairLookup, { base, quote, amount }: PairDecimals): number =>
  amount || api.getSymbol(base, quote)?.amount || 4;

const rounder =
  (decimalsOf: typeof priceDecimals) =>
  (
    api: PairLookup,
    value: DecimalInput,
    symbol: PairDecimals,
    rounding: DecimalRounding = SafeDecimal.ROUND_DOWN,
  ) => {
    const decimals = decimalsOf(api, symbol);
    const rounded = NumberCommonUtils.formatterDecimal(value, decimals, rounding);
    return { number: () => rounded.toNumber(), text: () => rounded.toFixed(decimals) };
  };

const roundPrice = rounder(priceDecimals);
const roundAmount = rounder(amountDecimals);
type Rounding = Parameters<typeof roundPrice>;

/** Rounds prices and amounts to the decimals of their pair. The texts keep zeros at the end. */
export const NumberTradeUtils = {
  toPriceBySymbol: (...value: Rounding): string => roundPrice(...value).text(),
  toAmountBySymbol: (...value: Rounding): string => roundAmount(...value).text(),
  toPriceNumBySymbol: (...value: Rounding): number => roundPrice(...value).number(),
  toAmountNumBySymbol: (...value: Rounding): number => roundAmount(...value).number(),
} as const;
