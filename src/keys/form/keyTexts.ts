import { ExchangeID } from '@kestrelvane/trade_lib';
import { getExtraTitle, type KeyFormInfo } from './keyFormInfo';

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
 * Finds the first empty field in the forms of a key and its sub-accounts, and returns the message
 * id of its name. A form has only the fields that the exchange asks for.
 */
export function findMissingField(
  exchange: string,
  infos: readonly KeyFormInfo[],
): string | undefined {
  for (const info of infos) {
    const texts = withoutEdges(info);
    const isEmpty = (field: keyof KeyFormInfo) => field in info && !texts[field];
    if (isEmpty('key')) return 'import_api.edit_title_key';
    if (isEmpty('secret')) return 'import_api.edit_title_secret';
    // On FTX the third field names a sub-account, which is optional.
    if (isEmpty('extra') && exchange !== ExchangeID.FTX) return getExtraTitle(exchange);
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
