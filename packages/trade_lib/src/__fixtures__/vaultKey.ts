import type { ApiKeyInfo } from '../keys/ApiKeyInfo';

/** One of the keys that the local services start with, as the app hands it to a trade API. */
export const vaultKey = (market: string, userId = '100001'): ApiKeyInfo => ({
  key: '',
  secret: '',
  extra: '',
  market,
  cloudKeyId: `key-${userId}-${market}`,
  swapCloudKeyId: '',
  source: 'web',
});
