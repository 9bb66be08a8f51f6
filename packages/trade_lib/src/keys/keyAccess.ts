import { checkMarketAccessWithKVCloud } from '../exchanges/capabilityQueries';
import type { ApiKeyInfo } from './ApiKeyInfo';

/**
 * Whether the operator's servers can use a key. The key must be in the operator's vault, unless
 * `needsCloudKey` is false.
 */
export function checkApiAccessWithKV(
  keyInfo: Pick<ApiKeyInfo, 'source' | 'market' | 'cloudKeyId'>,
  needsCloudKey = true,
): boolean {
  if (keyInfo.source === 'web') return true;
  if (!checkMarketAccessWithKVCloud(keyInfo.market)) return false;
  return !needsCloudKey || Boolean(keyInfo.cloudKeyId);
}
