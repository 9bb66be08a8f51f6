/*
 * Asks the public API which pairs can be traded and which coins can be transferred, and converts
 * the records into the app's types. The queries treat failure differently. `querySymbolStatus`
 * falls back to a normal status and `queryCoinTransferInfo` to empty lists, so their subscribers
 * see no request error. `querySymbolsStatus` gives an empty list for data that is not an array,
 * but passes a failed request on to its subscriber.
 */
import { catchError, map, type Observable, of } from 'rxjs';
import { type CoinTransferStatus, SymbolStatus } from '../enums/tradeEnums';
import { acceptedData, getAnswer, hosts, type WholeAnswer } from '../http/serviceCalls';
import { TransferToSymbol } from '../pairs/display';
import type { Pair } from '../pairs/exchangeSymbols';
import { operatorBaseDisplay } from '../pairs/operatorNames';

export interface SymbolStatusValue extends Pair {
  baseDisplay: string;
  status: SymbolStatus;
}

/** Which coins can be transferred between the spot and the futures account. */
export interface CoinTransferInfo {
  spotCoins: SymbolStatusValue[];
  futureCoins: {
    coin: string;
    futureCoinStatus: CoinTransferStatus;
    futureUsdtStatus: CoinTransferStatus;
  }[];
}

interface StatusRecord {
  symbol: string;
  state: SymbolStatus;
}

/**
 * Either list may be absent or null; both cases are read as an empty list.
 */
interface CoinTransferRecord {
  spot_coins?: readonly StatusRecord[] | null;
  futures_coins?:
    | readonly {
        coin: string;
        futures_coin: CoinTransferStatus;
        futures_usdt: CoinTransferStatus;
      }[]
    | null;
}

/**
 * Builds the fallback value as well as the loaded one, so both get their display name in the same
 * way.
 */
const statusOf = ({ base, quote }: Pair, status: SymbolStatus): SymbolStatusValue => ({
  base,
  quote,
  baseDisplay: operatorBaseDisplay(base, quote),
  status,
});

const readStatus = ({ symbol, state }: StatusRecord) => statusOf(TransferToSymbol(symbol), state);

/**
 * The host is looked up on each call and joined to the path directly, so `path` must start with a
 * slash.
 */
const fetchPublic = <T>(path: string): Observable<WholeAnswer<T>> =>
  getAnswer<T>(hosts().publicApiHost + path);

/**
 * Fetches whether a pair can be traded at the moment. If its status can't be loaded, the pair
 * counts as tradable.
 */
export const querySymbolStatus = (symbol: Pair): Observable<SymbolStatusValue> =>
  fetchPublic<StatusRecord>(`/symbol_status/?symbol=${symbol.base}/${symbol.quote}`).pipe(
    acceptedData(),
    map((record) => (record ? readStatus(record) : statusOf(symbol, SymbolStatus.normal))),
    catchError(() => of(statusOf(symbol, SymbolStatus.normal))),
  );

/** Fetches the pairs that are under maintenance. */
export const querySymbolsStatus = (): Observable<SymbolStatusValue[]> =>
  fetchPublic<StatusRecord[]>('/symbols_status/').pipe(
    map(({ data }) => (Array.isArray(data) ? data.map(readStatus) : [])),
  );

/**
 * A failed request can't be told apart from an answer without coins: both give two empty lists.
 */
export const queryCoinTransferInfo = (): Observable<CoinTransferInfo> =>
  fetchPublic<CoinTransferRecord>('/spot_futures_coins/').pipe(
    acceptedData(),
    map((record) => ({
      spotCoins: (record?.spot_coins ?? []).map(readStatus),
      futureCoins: (record?.futures_coins ?? []).map((row) => ({
        coin: row.coin,
        futureCoinStatus: row.futures_coin,
        futureUsdtStatus: row.futures_usdt,
      })),
    })),
    catchError(() => of({ spotCoins: [], futureCoins: [] })),
  );
