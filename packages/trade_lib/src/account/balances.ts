/*
 * Fetches the balances of a key's accounts and brings two wire formats into the same rows.
 * `fetchFullBalance` chooses the source: the RPC sends prices within each coin's entry, while the
 * V2 service sends them in a separate table that is joined by coin name. Both paths pass through
 * `balanceData`, which turns a response without any list of coins into a failure, and both fill
 * accounts that their source doesn't report with empty lists. The swap balance for one symbol is a
 * separate request with a more lenient check.
 */
import { map, type Observable, type OperatorFunction, pipe } from 'rxjs';
import type { BalanceItem, FullBalance } from '../balances/FullBalance';
import {
  type ByCoin,
  coinRows,
  type Maybe,
  type PricedCoin,
  type PriceTableRow,
  readCoinPrices,
  readPriceTable,
} from '../balances/wirePrices';
import { isRecord } from '../checks/fromOutside';
import { numberOrZero, type WireNumber } from '../checks/wireValues';
import type { AdapterState } from '../context/AdapterContext';
import { BALANCE_TYPE } from '../enums/tradeEnums';
import { acceptedData, hosts, type WholeAnswer } from '../http/serviceCalls';
import { getDefaultSymbols } from '../market/symbolQueries';
import { coinNameLookup } from '../pairs/coinNameLookup';
import { callSignedV2, fetchSigned } from '../signing/signedCalls';
import { usesV2 } from '../spot/spotRoutes';

interface Amounts {
  free: WireNumber;
  used: WireNumber;
  total: WireNumber;
}

/**
 * Amounts and prices arrive in one entry here, unlike in `V2Balances`.
 */
type RpcBalance = Amounts & PricedCoin;

interface RpcBalances {
  trade?: Maybe<{ spot?: Maybe<ByCoin<RpcBalance>>; swap?: Maybe<ByCoin<RpcBalance>> }>;
}

interface SwapBalances {
  currencies?: Maybe<ByCoin<RpcBalance>>;
}

/**
 * The three maps are independent: a coin can have a debt or a price without an entry in
 * `currencies`.
 */
interface V2Balances {
  currencies?: Maybe<ByCoin<Amounts>>;
  debt?: Maybe<ByCoin<WireNumber>>;
  prices?: Maybe<ByCoin<PriceTableRow>>;
}

/**
 * Accepts numbers as well as text, so '1.5' becomes 1.5. The total is taken as sent, not added up
 * from the other two.
 */
const readAmounts = ({ free, used, total }: Amounts) => ({
  available: numberOrZero(free),
  frozen: numberOrZero(used),
  balance: numberOrZero(total),
});

const NO_BALANCE = 'cannot get balance';

/**
 * Emits the data of a successful response. Fails without any of `coinLists`, the lists of coins that
 * a response may have: it must not look like an empty account, which the portfolio would store in
 * its history.
 */
const balanceData = <Balances>(
  coinLists: (data: Balances) => readonly Maybe<ByCoin<unknown>>[],
): OperatorFunction<WholeAnswer<Balances>, Balances> =>
  pipe(
    acceptedData(({ message }) => message || NO_BALANCE),
    map((data) => {
      // One list is enough: `{ spot: {}, swap: null }` passes as an empty account, but `{ spot:
      // null }` throws.
      if (!data || !coinLists(data).some(isRecord)) throw NO_BALANCE;
      return data;
    }),
  );

function fetchFromRpc(api: AdapterState): Observable<FullBalance> {
  // The lookup is built when the method is called, before the response arrives, and serves both
  // accounts.
  const nameOf = coinNameLookup(getDefaultSymbols(api));
  const rowsOf = (coins: Maybe<ByCoin<RpcBalance>>, balanceType: BALANCE_TYPE): BalanceItem[] =>
    coinRows(coins).map(([currency, balance]) => ({
      currency,
      currencyAlias: nameOf(currency),
      ...readAmounts(balance),
      fullName: balance.full_name,
      balanceType,
      ...readCoinPrices(balance),
    }));
  // Both lists are offered to the check, so a key that has only one of the two accounts still
  // succeeds.
  return fetchSigned<RpcBalances>(api, '/trades/get_balance', { exchange: api.apiKey.market }).pipe(
    balanceData(({ trade }) => [trade?.spot, trade?.swap]),
    map(({ trade }) => ({
      trade: rowsOf(trade?.spot, BALANCE_TYPE.TRADE),
      swap: rowsOf(trade?.swap, BALANCE_TYPE.SWAP),
      fund: [],
      debt: [],
    })),
  );
}

function fetchFromV2(api: AdapterState): Observable<FullBalance> {
  const nameOf = coinNameLookup(getDefaultSymbols(api));
  const url = `${hosts().publicApiHost}/${api.apiKey.market}/spot/private/balance/`;
  return callSignedV2<V2Balances>(api, 'GET', url).pipe(
    balanceData(({ currencies }) => [currencies]),
    map(({ currencies, debt, prices }) => {
      // Coins and debts share this lookup. A coin that the price table lacks gets an empty full
      // name and prices of 0.
      const commonFields = (currency: string) => ({
        currency,
        currencyAlias: nameOf(currency),
        fullName: prices?.[currency]?.full_name ?? '',
        ...readPriceTable(prices?.[currency]),
      });
      // The service sends one figure for each debt, which becomes `total`; a debt of '7' gives a
      // total of 7 with principal and interest 0.
      return {
        trade: coinRows(currencies).map(([currency, amounts]) => ({
          ...commonFields(currency),
          ...readAmounts(amounts),
          balanceType: BALANCE_TYPE.TRADE,
        })),
        swap: [],
        fund: [],
        debt: coinRows(debt).map(([currency, amount]) => ({
          ...commonFields(currency),
          total: numberOrZero(amount),
          principal: 0,
          interest: 0,
        })),
      };
    }),
  );
}

export const fetchFullBalance = (api: AdapterState): Observable<FullBalance> =>
  usesV2(api) ? fetchFromV2(api) : fetchFromRpc(api);

/**
 * Requests the full balance and keeps one list of it, so it fails in the same cases as
 * `fetchFullBalance`.
 */
export const fetchBalances = (api: AdapterState): Observable<BalanceItem[]> =>
  fetchFullBalance(api).pipe(map(({ trade }) => trade));

/**
 * Length of the tag, such as ".SWAP", at the end of the coin names of the swap account. Screens
 * leave the tag out.
 */
const SWAP_TAG_LENGTH = 5;

export function fetchFutureSymbolBalance(
  api: AdapterState,
  symbol: string,
): Observable<BalanceItem[]> {
  const { publicApiHost } = hosts();
  const url = `${publicApiHost}/${api.apiKey.market}/swap/private/balance/?symbol=${symbol}`;
  // This doesn't go through `balanceData`: a successful response without `currencies` gives an
  // empty list. In the rows, "BTC.SWAP" stays the currency and the full name, and its alias is
  // "BTC", cut by length without checking the tag.
  return callSignedV2<SwapBalances>(api, 'GET', url).pipe(
    acceptedData(({ message }) => message || 'cannot get swap balance'),
    map((data) =>
      coinRows(data?.currencies).map(([currency, balance]) => ({
        currency,
        currencyAlias: currency.slice(0, -SWAP_TAG_LENGTH),
        ...readAmounts(balance),
        fullName: currency,
        balanceType: BALANCE_TYPE.SWAP,
        ...readCoinPrices(balance),
      })),
    ),
  );
}
