import { isRecord } from '@kestrelvane/trade_lib';
import { useState } from 'react';
import { parseJson } from '../../device/storedValue';
import { createApiKeyInfo, type KeyFormInfo, subAccountSupported } from './keyFormInfo';

/** Reads the percent-encoded JSON text of a key whose sub-accounts are joined by "|". */
function readEncodedKey(exchange: string, encoded: string): KeyFormInfo[] {
  const stored = parseJson(decodeURIComponent(encoded));
  const partsOf = (field: keyof KeyFormInfo) => {
    const text = isRecord(stored) ? stored[field] : undefined;
    return typeof text === 'string' && text ? text.split('|') : [];
  };
  const secrets = partsOf('secret');
  const extras = partsOf('extra');
  return partsOf('key').map((key, index) => {
    const info = { ...createApiKeyInfo(index === 0 ? exchange : undefined), key };
    if (info.secret !== undefined && secrets[index]) info.secret = secrets[index];
    if (info.extra !== undefined && extras[index]) info.extra = extras[index];
    return info;
  });
}

/**
 * State of the forms for an API key and its sub-accounts. Begins with the encoded key, if there is
 * one: the app's own pages pass none.
 */
export function useApiKeyPropsParse(exchange: string, encoded?: string) {
  const [[main = createApiKeyInfo(exchange), ...subAccounts]] = useState(() =>
    encoded ? readEncodedKey(exchange, encoded) : [],
  );
  const [mainInfo, setMainInfo] = useState(main);
  const [subInfos, setSubInfos] = useState(subAccountSupported(exchange) ? subAccounts : []);
  return [mainInfo, setMainInfo, subInfos, setSubInfos] as const;
}
