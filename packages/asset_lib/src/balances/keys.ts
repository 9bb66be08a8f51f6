import type { ApiKeyInfo } from '@kestrelvane/trade_lib';

type Owner = Pick<ApiKeyInfo, 'key' | 'secret' | 'cloudKeyId'> & { permissionType?: string };

/**
 * Whether two records belong to the same exchange key. The names of their exchanges aren't
 * compared, since no two exchanges share a key.
 */
export const isSameKey = (a?: Owner | null, b?: Owner | null): boolean =>
  !!a &&
  !!b &&
  a.key === b.key &&
  a.secret === b.secret &&
  a.cloudKeyId === b.cloudKeyId &&
  a.permissionType === b.permissionType;

interface KeyListEntry {
  exchange: string;
  key_id: string;
  swap_key_id: string;
  alias: string;
}

export const apiKey2ExchangeApiKey = (entry: KeyListEntry): ApiKeyInfo => ({
  key: '',
  secret: '',
  extra: entry.alias,
  market: entry.exchange,
  cloudKeyId: entry.key_id,
  swapCloudKeyId: entry.swap_key_id,
});

export const keyIdOf = ({ cloudKeyId, key }: ApiKeyInfo): string => cloudKeyId || key;
