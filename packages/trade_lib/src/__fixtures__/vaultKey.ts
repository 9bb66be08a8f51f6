import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import { acquireKeyResolver } from '../signing/KeyResolver';

/**
 * An exchange key that exists in the simulated services from the start, as the app passes it to a
 * trade API.
 */
export const vaultKey = (market: string, userId = '100001'): ApiKeyInfo => ({
  key: '',
  secret: '',
  extra: '',
  market,
  cloudKeyId: `key-${userId}-${market}`,
  swapCloudKeyId: '',
  source: 'web',
});

/** Like `vaultKey`, but with cached tokens, for tests without a service that issues them. */
export function signedInKey(market: string): ApiKeyInfo {
  const key = vaultKey(market);
  const secret = new Uint8Array([1]);
  acquireKeyResolver().tradingTokenManager.updateTokenCacheResult(key.cloudKeyId, {
    apiKeyId: key.cloudKeyId,
    awsToken: 'account-token',
    apiSecret: secret,
    tradingToken: 'trading-token',
    swapApiSecret: secret,
    swapToken: 'swap-token',
    tokenExpire: Number.MAX_SAFE_INTEGER,
  });
  return key;
}
