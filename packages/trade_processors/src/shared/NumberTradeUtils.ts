import {
  type DecimalInput,
  type DecimalRounding,
  type ExchangeSymbol,
  NumberCommonUtils,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';

const { formatterDecimal, toFix } = NumberCommonUtils;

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
  <Rounded>(
    decimalsOf: typeof priceDecimals,
    round: (value: DecimalInput, decimals: number, rounding?: DecimalRounding) => Rounded,
  ) =>
  (api: PairLookup, value: DecimalInput, symbol: PairDecimals, rounding?: DecimalRounding) =>
    round(value, decimalsOf(api, symbol), rounding);

const toNumber = (...value: Parameters<typeof formatterDecimal>): number =>
  formatterDecimal(...value).toNumber();

/**
 * Rounds prices and amounts to the decimals of their pair, by default down. The texts keep zeros at
 * the end.
 */
export const NumberTradeUtils = {
  toPriceBySymbol: rounder(priceDecimals, toFix),
  toAmountBySymbol: rounder(amountDecimals, toFix),
  toPriceNumBySymbol: rounder(priceDecimals, toNumber),
  toAmountNumBySymbol: rounder(amountDecimals, toNumber),
} as const;
