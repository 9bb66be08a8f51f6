import { checkMarketAccessWithKVCloud } from '../exchanges/capabilityQueries';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';

/** Whether a key can be used through the operator's vault; as a rule it must lie there. */
export function checkApiAccessWithKV(
  keyInfo: Pick<ApiKeyInfo, 'source' | 'market' | 'cloudKeyId'>,
  needsCloudKey = true,
): boolean {
  if (keyInfo.source === 'web') return true;
  if (!checkMarketAccessWithKVCloud(keyInfo.market)) return false;
  return !needsCloudKey || Boolean(keyInfo.cloudKeyId);
}
