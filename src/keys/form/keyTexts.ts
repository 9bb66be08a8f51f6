import { ExchangeID } from '@kestrelvane/trade_lib';
import { createApiKeyInfo, getExtraTitle, type KeyFormInfo } from './keyFormInfo';

/** An API key as the app sends it to the operator's vault. */
export interface KeyTexts {
  /** Exchange id. */
  market: string;
  key: string;
  secret: string;
  extra: string;
}

/** Blanks, line ends and invisible marks that were copied along with a text. */
const EDGES = /^[\s\p{Cf}]+|[\s\p{Cf}]+$/gu;

/** The third field keeps its blanks, because a passphrase may begin or end with one. */
const withoutEdges = ({ key, secret, extra }: KeyFormInfo): KeyFormInfo => ({
  key: key?.replace(EDGES, ''),
  secret: secret?.replace(EDGES, ''),
  extra: extra?.replace(EDGES, (edge) => edge.replace(/[\r\n\p{Cf}]/gu, '')),
});

/**
 * Finds the first empty field in the form of a key, and returns the message id of its name.
 * `emptyForm` has all fields that the exchange asks for; a key from a scanned code may lack some of
 * them.
 */
function findEmptyField(
  info: KeyFormInfo,
  emptyForm: KeyFormInfo,
  exchange: string,
): string | undefined {
  const texts = withoutEdges(info);
  const isEmpty = (field: keyof KeyFormInfo) =>
    (field in emptyForm || field in info) && !texts[field];
  if (!texts.key) return 'import_api.edit_title_key';
  if (isEmpty('secret')) return 'import_api.edit_title_secret';
  // On FTX the third field names a sub-account, which is optional.
  return isEmpty('extra') && exchange !== ExchangeID.FTX ? getExtraTitle(exchange) : undefined;
}

/**
 * Finds the first empty field in the forms of a key and its sub-accounts, and returns the message
 * id of its name.
 */
export function findMissingField(
  exchange: string,
  main: KeyFormInfo,
  subAccounts: readonly KeyFormInfo[],
): string | undefined {
  const missing = findEmptyField(main, createApiKeyInfo(exchange), exchange);
  if (missing) return missing;
  for (const info of subAccounts) {
    const missingInSubAccount = findEmptyField(info, createApiKeyInfo(), exchange);
    if (missingInSubAccount) return missingInSubAccount;
  }
  return undefined;
}

/** Joins each field of a key and its sub-accounts with "|", as the operator's vault expects it. */
export function joinKeyTexts(exchange: string, infos: readonly KeyFormInfo[]): KeyTexts {
  const texts = infos.map(withoutEdges);
  const join = (field: keyof KeyFormInfo) => texts.flatMap((info) => info[field] || []).join('|');
  const extra = join('extra');
  return {
    market: exchange,
    key: join('key'),
    secret: join('secret'),
    extra: exchange === ExchangeID.FTX ? encodeURI(extra) : extra,
  };
}
