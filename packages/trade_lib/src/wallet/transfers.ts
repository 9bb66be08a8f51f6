/*
 * Withdraws coins and lists coins, deposit addresses and past transfers for the owner of a key.
 * The calls take three routes: signed calls under '/broker/', calls to the wallet service with the
 * key's tokens, and plain posts for the coin lists, which carry only the exchange. Each request
 * names the exchange from `apiKey.market`, and rows in the answers pass through the readers of
 * coinList and history.
 */
import { map, type Observable } from 'rxjs';
import { VerifyCodeType } from '../enums/tradeEnums';
import { fetchByPost, hosts, postAnswer } from '../http/serviceCalls';
import type { KeyHolder } from '../keys/ApiKeyInfo';
import { fetchSigned, postSigned } from '../signing/signedCalls';
import { type CoinRecord, readCoin } from './coinList';
import {
  type MoveRow,
  readMove,
  readTransfer,
  readTransferV2,
  type TransferRow,
  type TransferRowV2,
} from './history';
import type {
  BrokerCoinInfo,
  CoinAddress,
  DepositWithdrawRecord,
  MoveRecord,
  WithdrawRequest,
} from './WalletService';
import { readWallet, walletHeaders, withWalletTokens } from './walletRequests';

/**
 * Replaces whatever the service answers by true. Errors are not values, so they still reach the
 * subscriber.
 */
const toTrue = map((): true => true);

/** Withdraws coins. Every subscription sends the money again: subscribe only once. */
export function withdraw(owner: KeyHolder, request: WithdrawRequest): Observable<true> {
  const { coin, address, tag, amount, sms_code, google_code, note } = request;
  return postSigned(owner, '/broker/withdraw', {
    exchange: owner.apiKey.market,
    coin,
    address,
    tag,
    amount,
    sms_code,
    google_code,
    note,
  }).pipe(toTrue);
}

/**
 * Withdraws coins through the wallet service. Every subscription sends the money again: subscribe
 * only once.
 */
export function withdrawV2(owner: KeyHolder, request: WithdrawRequest): Observable<true> {
  const { coin, address, tag, amount } = request;
  // Codes and a note that the request lacks go out as empty strings, so these fields are present
  // in each body. withdraw passes them on as undefined instead.
  const { email_code = '', sms_code = '', google_code = '', note = '' } = request;
  const body = {
    exchange: owner.apiKey.market,
    code: coin,
    address,
    tag,
    amount,
    email_code,
    sms_code,
    google_code,
    note,
  };
  // The body is complete before the tokens arrive, so they affect only the header.
  return withWalletTokens(owner, (tokens) =>
    postAnswer(`${hosts().walletApiHost}/withdraw/`, body, walletHeaders(tokens)),
  ).pipe(toTrue);
}

export const cancelWithdraw = (owner: KeyHolder, id: string): Observable<unknown> =>
  postSigned(owner, '/broker/cancel_withdraw', { exchange: owner.apiKey.market, id }).pipe(
    map(({ data }) => data),
  );

/** Sends the user the verification code that a withdrawal needs. */
export function fetchVerifyCode(owner: KeyHolder, type: VerifyCodeType): Observable<true> {
  // Only the type `call` adds the query; any other type leaves the path bare.
  const voice = type === VerifyCodeType.call ? '?type=voice' : '';
  const body = { exchange: owner.apiKey.market };
  return postSigned(owner, `/broker/verify_code${voice}`, body).pipe(toTrue);
}

/**
 * An answer without `data` gives an empty list.
 */
export const fetchDepositWithdrawHistory = (
  owner: KeyHolder,
  coin: string,
  type: string,
  start_time: number,
): Observable<DepositWithdrawRecord[]> =>
  fetchSigned<TransferRow[]>(owner, '/broker/fill_fetch_record', {
    exchange: owner.apiKey.market,
    coin,
    type,
    start_time,
  }).pipe(map(({ data = [] }) => data.map(readTransfer)));

/**
 * Sends 'withdraw' as 'WITHDRAW', while the call above sends the type unchanged, so callers can
 * use the same words for both.
 */
export const fetchDepositWithdrawHistoryV2 = (
  owner: KeyHolder,
  code: string,
  transactionType: string,
  since: number,
): Observable<DepositWithdrawRecord[]> =>
  readWallet<TransferRowV2[]>(owner, '/transactions/', {
    exchange: owner.apiKey.market,
    code,
    tx_type: transactionType.toUpperCase(),
    since,
    version: 'v2',
  }).pipe(map((rows) => rows.map(readTransferV2)));

/**
 * Copies the three fields, so whatever else the service sends stays out of the result.
 */
export const requestCoinAddress = (owner: KeyHolder, code: string): Observable<CoinAddress> =>
  readWallet<CoinAddress>(owner, '/deposit_address/', {
    code,
    exchange: owner.apiKey.market,
  }).pipe(map(({ address, currency, tag }) => ({ address, currency, tag })));

export const requestMoveRecords = (owner: KeyHolder, coin: string): Observable<MoveRecord[]> =>
  readWallet<MoveRow[]>(owner, '/move_records/', { coin, exchange: owner.apiKey.market }).pipe(
    map((rows) => rows.map(readMove)),
  );

/**
 * Both versions of the coin list have the same row form, so one reader serves them. The host is
 * looked up when the function is called, not when its result is subscribed to.
 */
const requestCoins = ({ apiKey }: KeyHolder, path: string): Observable<BrokerCoinInfo[]> =>
  fetchByPost<CoinRecord[]>(hosts().TRADE_RPC_HOST + path, { exchange: apiKey.market }).pipe(
    map(({ data = [] }) => data.map(readCoin)),
  );

export const requestAllBrokerCoins = (owner: KeyHolder) => requestCoins(owner, '/broker/get_coins');

export const requestAllBrokerCoinsV2 = (owner: KeyHolder) =>
  requestCoins(owner, '/broker/get_coins_v2');
