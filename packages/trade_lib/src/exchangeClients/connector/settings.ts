import type { ApiKeyInfo } from '../../keys/ApiKeyInfo';

/** The user's key. The exchange classes require only `key` and `secret`. */
export type ExchangeKey = Pick<ApiKeyInfo, 'key' | 'secret'> & Partial<ApiKeyInfo>;

/** The library renames some coins. This setting keeps the exchange's own names of `codes`. */
export const keepNames = (...codes: string[]): Record<string, string> =>
  Object.fromEntries(codes.map((code) => [code, code]));

/**
 * Settings for spot trading: the library then fetches neither futures nor the exchange's list of
 * coins.
 */
export const spotOnly = {
  has: { fetchCurrencies: false },
  options: { defaultType: 'spot', fetchMarkets: { types: ['spot'] } },
} as const;

/** The fields by which the library recognises a spot market. */
export const spotMarket = {
  type: 'spot',
  spot: true,
  margin: false,
  swap: false,
  future: false,
  option: false,
  contract: false,
} as const;
