import type { ApiKeyInfo } from '../../keys/ApiKeyInfo';

/** What a class reads of the user's key. */
export type ExchangeKey = Pick<ApiKeyInfo, 'key' | 'secret'> & Partial<ApiKeyInfo>;

/** The library renames some coins; these keep the exchange's own names. */
export const keepNames = (...codes: string[]): Record<string, string> =>
  Object.fromEntries(codes.map((code) => [code, code]));

/** Neither the futures of an exchange nor the user's list of coins is asked for. */
export const spotOnly = {
  has: { fetchCurrencies: false },
  options: { defaultType: 'spot', fetchMarkets: { types: ['spot'] } },
} as const;

/** How the library tells a spot market from a contract. */
export const spotMarket = {
  type: 'spot',
  spot: true,
  margin: false,
  swap: false,
  future: false,
  option: false,
  contract: false,
} as const;
