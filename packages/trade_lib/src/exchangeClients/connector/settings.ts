import type { ApiKeyInfo } from '../../keys/ApiKeyInfo';
import type { LibraryExchange } from './library';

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

/**
 * The part of a market that all spot markets have in common. `baseId` and `quoteId` are the exchange's
 * own names of the coins, `base` and `quote` those that all exchanges share.
 */
export function spotMarketOf(
  client: Pick<LibraryExchange, 'commonCurrencyCode'>,
  { id, baseId, quoteId }: { id: string; baseId: string; quoteId: string },
) {
  const base = client.commonCurrencyCode(baseId.toUpperCase());
  const quote = client.commonCurrencyCode(quoteId.toUpperCase());
  return {
    id,
    symbol: `${base}/${quote}`,
    base,
    quote,
    baseId,
    quoteId,
    type: 'spot',
    spot: true,
    margin: false,
    swap: false,
    future: false,
    option: false,
    contract: false,
  };
}
