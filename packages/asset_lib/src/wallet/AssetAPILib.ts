import {
  type ApiKeyInfo,
  acquireKeyResolver,
  deleteAsUser,
  ExchangeID,
  expect,
  getAnswer,
  getTradeDependencyInstance,
  getV2AsUser,
  hosts,
  LogLevel,
  postAsUser,
  postV2AsUser,
  type WholeAnswer,
  walletHeaders,
  withWalletTokens,
} from '@kestrelvane/trade_lib';
import { defer, map, type Observable, tap } from 'rxjs';
import type { VerifyCodeAction, VerifyCodeType, WhiteListStatus } from '../accountEnums';
import { BALANCE_TYPE_V2, type FullBalanceV2 } from './BalanceItem';
import type { AccountRecord, FullBalanceRecord } from './balanceRecord';
import { formatBalanceData } from './formatBalanceData';
import { readSpotBalance } from './readSpotBalance';

const log = (text: string) =>
  getTradeDependencyInstance().log(LogLevel.LEVEL_INFO, 'balance', text);

/**
 * Sends a GET request to the wallet service, once for each subscription, and emits the response's
 * data.
 */
const read = (path: string, query?: object): Observable<unknown> =>
  defer(() => getV2AsUser(hosts().walletApiHost + path, query));

/**
 * Sends a POST request to the wallet service, once for each subscription, and emits the response's
 * data.
 */
const send = (path: string, body: object): Observable<unknown> =>
  defer(() => postV2AsUser(hosts().walletApiHost + path, body));

/** The client of the wallet service: balances of keys, and the address book for withdrawals. */
export class AssetAPILib {
  sendVerifyCode = (
    action: VerifyCodeAction,
    code_types: VerifyCodeType[],
    language: string,
  ): Observable<unknown> =>
    defer(() => {
      const { accountServiceHost } = expect(hosts()).to.have.property('accountServiceHost');
      const url = `${accountServiceHost}/account/send_verification_code`;
      return postAsUser(url, { action, language, code_types });
    });

  // When the white list is on, withdrawals can only go to addresses on that list.
  getWhiteListStatus = () => read('/get_user_whitelist_status/');
  setWhiteListStatus = (modify_status: WhiteListStatus, fields?: object) =>
    send('/modify_user_whitelist_status/', { modify_status, ...fields });
  getAddressBookItems = () => read('/get_address/');
  getAddressBookWhiteListItems = () => read('/get_whitelist_address/');
  getAddressBookWithCoin = (coin: string, chain?: string) =>
    read('/get_address_with_coin/', { coin, chain });
  addAddressBookItem = (item: object) => send('/add_address/', item);
  deleteAddressBookItem = (fields: object): Observable<unknown> =>
    defer(() => deleteAsUser(`${hosts().walletApiHost}/delete_address/`, fields));
  modifyAddressBookItemTag = (address_id: string, tag: string) =>
    send('/modify_address_tag/', { address_id, tag });
  modifyAddressBookItemWhiteListStatus = (body: object) => send('/modify_address_status/', body);

  /**
   * Loads the balances of all accounts of a key. Logs which kinds of token the request contains,
   * but never the tokens themselves.
   */
  getBalanceV2$ = (key: ApiKeyInfo): Observable<FullBalanceV2> =>
    withWalletTokens({ apiKey: key }, (tokens) => {
      const present = [
        tokens.awsToken && 'jwtToken',
        tokens.tradingToken && 'tradingToken',
        tokens.swapToken && 'swapToken',
      ];
      log(`request header: ${present.map((name) => name || '').join('-')}`);
      return getAnswer<FullBalanceRecord>(
        `${hosts().walletApiHost}/balances_full/`,
        walletHeaders(tokens, tokens.swapToken),
      );
    }).pipe(
      tap(({ data }) => log(`request result: ${JSON.stringify(data?.total ?? {})}`)),
      map((answer) => formatBalanceData(answer, key)),
    );

  /**
   * Loads only the balances of the spot account. Works only for keys of the operator's own
   * exchange.
   */
  getSpotBalanceV2$ = ({ market, key, cloudKeyId }: ApiKeyInfo): Observable<FullBalanceV2> =>
    defer(() =>
      acquireKeyResolver().signer.getSignRequestV2<WholeAnswer<AccountRecord>>(
        { market, apiKey: key, keyId: cloudKeyId },
        'GET',
        `${hosts().quilmoSpotApiHost}/balance/`,
      ),
    ).pipe(map(({ data }) => readSpotBalance(data ?? {})));

  fetchFullBalanceForTradeV2$ = (
    key: ApiKeyInfo,
    type?: BALANCE_TYPE_V2,
  ): Observable<FullBalanceV2> =>
    key.market === ExchangeID.QUILMOV2 && type === BALANCE_TYPE_V2.TRADE
      ? this.getSpotBalanceV2$(key)
      : this.getBalanceV2$(key);

  getBalancesStat$ = () => read('/balances_stat/');
  /** Loads the user's past balances. `period` is a number of days. */
  getBalancesHistory$ = (period = 30) => read('/balances_history/', { period });
}
