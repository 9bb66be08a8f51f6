import { ExchangeID } from '@kestrelvane/trade_lib';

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

/** Message ids of the third field's title. Exchanges without an entry call it "passphrase". */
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

/** An empty form for a key of this exchange or, without `exchange`, for a sub-account. */
export function createApiKeyInfo(exchange?: string): KeyFormInfo {
  if (exchange === ExchangeID.COBINHOOD) return { key: '' };
  const pair = { key: '', secret: '' };
  return exchange && withExtra.has(exchange) ? { ...pair, extra: '' } : pair;
}

export const getExtraTitle = (exchange: string): string =>
  extraTitles.get(exchange) ?? 'import_api.edit_title_extra_passphrase';

export const subAccountSupported = (exchange: string): boolean => exchange === ExchangeID.BITSTAMP;
