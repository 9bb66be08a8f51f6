import { ExchangeID } from '@kestrelvane/trade_lib';

/** One API key as the user types it. A field that its exchange doesn't ask for is absent. */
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

/** What the third field is called, for the exchanges that ask for one. */
const extraTitles = new Map<string, string>([
  [ExchangeID.BITSTAMP, 'import_api.edit_title_extra_customer_id'],
  [ExchangeID.CEX_IO, 'import_api.edit_title_extra_user_id'],
  [ExchangeID.KUCOIN, 'import_api.edit_title_extra_passphrase_kucion'],
  [ExchangeID.QUADRIGACX, 'import_api.edit_title_extra_client_id'],
  [ExchangeID.OKEX, 'import_api.edit_title_extra_password'],
  [ExchangeID.BITZ, 'import_api_trade_password'],
  [ExchangeID.BITOPRO, 'import_key_bitopro_email'],
  [ExchangeID.FTX, 'import_api_sub_account_name'],
  [ExchangeID.FOBLGATE, 'import_api_sub_account_uid'],
]);

const withExtra = new Set<string>([
  ...extraTitles.keys(),
  ExchangeID.GDAX,
  ExchangeID.COINBASEPRO,
  ExchangeID.BITGET,
]);

/** The empty form of an exchange; without one, that of a sub-account. */
export function createApiKeyInfo(exchange?: string): KeyFormInfo {
  if (exchange === ExchangeID.COBINHOOD) return { key: '' };
  const pair = { key: '', secret: '' };
  return exchange && withExtra.has(exchange) ? { ...pair, extra: '' } : pair;
}

export const getExtraTitle = (exchange: string): string =>
  extraTitles.get(exchange) ?? 'import_api.edit_title_extra_passphrase';

export const subAccountSupported = (exchange: string): boolean => exchange === ExchangeID.BITSTAMP;
