import { ExchangeID } from '@kestrelvane/trade_lib';
import { createApiKeyInfo, getExtraTitle, type KeyFormInfo } from './keyFormInfo';

/** What is handed to the vault. */
export interface KeyTexts {
  /** Exchange id. */
  market: string;
  key: string;
  secret: string;
  extra: string;
}

/** The message id that names the first field without a text. A scanned code may lack one. */
function findEmptyField(
  info: KeyFormInfo,
  asked: KeyFormInfo,
  exchange: string,
): string | undefined {
  const isEmpty = (field: keyof KeyFormInfo) => (field in asked || field in info) && !info[field];
  if (!info.key) return 'import_api.edit_title_key';
  if (isEmpty('secret')) return 'import_api.edit_title_secret';
  // This exchange asks for a sub-account only where there is one.
  return isEmpty('extra') && exchange !== ExchangeID.FTX ? getExtraTitle(exchange) : undefined;
}

/** The same for a key with its sub-accounts. */
export function findMissingField(
  exchange: string,
  main: KeyFormInfo,
  subAccounts: readonly KeyFormInfo[],
): string | undefined {
  const missing = findEmptyField(main, createApiKeyInfo(exchange), exchange);
  if (missing) return missing;
  for (const info of subAccounts) {
    const missingThere = findEmptyField(info, createApiKeyInfo(), exchange);
    if (missingThere) return missingThere;
  }
  return undefined;
}

/** A key travels with its sub-accounts as one, field by field. */
export function joinKeyTexts(exchange: string, infos: readonly KeyFormInfo[]): KeyTexts {
  const join = (field: keyof KeyFormInfo) => infos.flatMap((info) => info[field] || []).join('|');
  const extra = join('extra');
  return {
    market: exchange,
    key: join('key'),
    secret: join('secret'),
    extra: exchange === ExchangeID.FTX ? encodeURI(extra) : extra,
  };
}
