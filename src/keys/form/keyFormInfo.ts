import { ExchangeID } from '@kestrelvane/trade_lib';
import type { MessageId } from '../../messages/Translation';

/** The input for one API key. Fields that the exchange doesn't ask for are absent. */
export interface KeyFormInfo {
  key?: string;
  secret?: string;
  /** The third field of some exchanges: a passphrase, a customer id, a sub-account … */
  extra?: string;
}

export enum EditType {
  editKey = 0,
  editSecret = 1,
  editExtra = 2,
}

interface ExtraField {
  title: MessageId;
  /** Whether characters that no key contains are removed from the input, as from key and secret. */
  isCleaned?: boolean;
}

const PASSPHRASE = 'import_api.edit_title_extra_passphrase';

/** The third field of the exchanges whose keys have one. */
const extraFields = new Map<string, ExtraField>([
  [ExchangeID.KUCOIN, { title: 'import_api.edit_title_extra_passphrase_kucion' }],
  [ExchangeID.OKEX, { title: 'import_api.edit_title_extra_password' }],
  [ExchangeID.BITOPRO, { title: 'import_key_bitopro_email' }],
  [ExchangeID.FTX, { title: 'import_api_sub_account_name' }],
  [ExchangeID.FOBLGATE, { title: 'import_api_sub_account_uid' }],
  [ExchangeID.BITSTAMP, { title: 'import_api.edit_title_extra_customer_id', isCleaned: true }],
  [ExchangeID.CEX_IO, { title: 'import_api.edit_title_extra_user_id', isCleaned: true }],
  [ExchangeID.QUADRIGACX, { title: 'import_api.edit_title_extra_client_id', isCleaned: true }],
  [ExchangeID.BITZ, { title: 'import_api_trade_password', isCleaned: true }],
  [ExchangeID.GDAX, { title: PASSPHRASE, isCleaned: true }],
  [ExchangeID.COINBASEPRO, { title: PASSPHRASE, isCleaned: true }],
  [ExchangeID.BITGET, { title: PASSPHRASE, isCleaned: true }],
]);

/** An empty form for a key of this exchange or, without `exchange`, for a sub-account. */
export function createApiKeyInfo(exchange?: string): KeyFormInfo {
  if (exchange === ExchangeID.COBINHOOD) return { key: '' };
  const pair = { key: '', secret: '' };
  return exchange && extraFields.has(exchange) ? { ...pair, extra: '' } : pair;
}

export const getExtraTitle = (exchange: string): string =>
  extraFields.get(exchange)?.title ?? PASSPHRASE;

/** Exchanges whose key and secret may contain any character. */
const exchangesWithFreeKeys: readonly string[] = [ExchangeID.BITOPRO, ExchangeID.LBANK];

/** Characters that no other key contains, such as the blanks and line ends of a pasted text. */
const INVALID_CHARACTERS = /[^A-Za-z0-9_+,\-./=:]/g;

/** Removes the characters from an input that this field of the exchange's keys can't contain. */
export function cleanInput(exchange: string, field: keyof KeyFormInfo, input: string): string {
  const isCleaned =
    field === 'extra'
      ? extraFields.get(exchange)?.isCleaned
      : !exchangesWithFreeKeys.includes(exchange);
  return isCleaned ? input.replace(INVALID_CHARACTERS, '') : input;
}

export const subAccountSupported = (exchange: string): boolean => exchange === ExchangeID.BITSTAMP;
