/*
 * Loads the balances of a key from several services and converts each answer into the same balance
 * records. A function here sends the request for the key's owner, then hands the data to a reader,
 * with a lookup for coin names where the reader takes one. `fetchFullBalanceForTrade` chooses
 * between the service of a single account and the one that returns all accounts at once. An answer
 * without data is read as an empty record.
 */
import { map, type Observable, tap } from 'rxjs';
import type { BalanceItem, FullBalance } from '../balances/FullBalance';
import { type AccountRecord, formatBalanceData } from '../balances/formatBalanceData';
import {
  type FutureAccountRecord,
  readFutureCoins,
  readTotalFutureInfo,
} from '../balances/futureBalance';
import {
  type HeldCoin,
  type NameOf,
  type PortfolioRecord,
  readMergedBalance,
  readPortfolio,
  readSpotAccount,
  type SpotCoin,
} from '../balances/spotBalance';
import { type ByCoin, noPrices } from '../balances/wirePrices';
import { LogLevel, PRODUCT_TYPE } from '../enums/hostEnums';
import { BALANCE_TYPE } from '../enums/tradeEnums';
import { ExchangeID } from '../exchanges/ExchangeID';
import { acceptedData, getAnswer, hosts } from '../http/serviceCalls';
import type { KeyHolder } from '../keys/ApiKeyInfo';
import { coinNameLookup } from '../pairs/coinNameLookup';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { callSignedV2, fetchSigned } from '../signing/signedCalls';
import { walletHeaders, withWalletTokens } from './walletRequests';

/**
 * Takes the symbols that the host has at the moment of the call. The loaders call it after the
 * answer has arrived, so they build one lookup for each answer and not one for each coin.
 */
export const coinNamesFor = ({ apiKey }: KeyHolder): NameOf =>
  coinNameLookup(getTradeDependencyInstance().getMarketSymbol(apiKey.market));

/** Spot balances of the key, including the coins of its bots. */
export const fetchMergeBalance = (owner: KeyHolder): Observable<BalanceItem[]> =>
  fetchSigned<ByCoin<HeldCoin>>(owner, '/broker/merge_balance', {
    exchange: owner.apiKey.market,
  }).pipe(
    acceptedData(({ message }) => message || 'cannot get balance'),
    map((coins) => readMergedBalance(coins ?? {}, coinNamesFor(owner))),
  );

/**
 * An empty `balanceType` becomes undefined and so counts as no type.
 */
export const fetchFullBalanceForPortfolio = (
  owner: KeyHolder,
  balanceType?: string,
): Observable<FullBalance> =>
  fetchSigned<PortfolioRecord>(owner, '/broker/get_balance', {
    exchange: owner.apiKey.market,
    balance_type: balanceType || undefined,
  }).pipe(map(({ data }) => readPortfolio(data ?? {}, coinNamesFor(owner))));

/**
 * The host address is read when this function is called, not when the result is subscribed to, so
 * a later subscription still uses that address.
 */
export const fetchQuilmoSpotBalance = (owner: KeyHolder): Observable<FullBalance> =>
  callSignedV2<{ currencies?: ByCoin<SpotCoin> }>(
    owner,
    'GET',
    `${hosts().quilmoSpotApiHost}/balance/`,
  ).pipe(map(({ data }) => readSpotAccount(data?.currencies ?? {})));

/**
 * Fills only the `future` part; the other lists are empty so that the result is still a complete
 * `FullBalance`. `noPrices` is spread last in each row, so its fields replace those that the row
 * may already have.
 */
export const fetchQuilmoSwapBalance = (owner: KeyHolder): Observable<FullBalance> =>
  callSignedV2<FutureAccountRecord>(owner, 'GET', `${hosts().futureApiHost}/balance/`).pipe(
    map(({ data }) => {
      // Both readers below get a record with `currencies`, even when the answer has no data:
      // spreading undefined adds no fields.
      const account = { ...data, currencies: data?.currencies ?? {} };
      const nameOf = coinNamesFor(owner);
      return {
        trade: [],
        fund: [],
        debt: [],
        swap: [],
        future: {
          totalFutureInfo: readTotalFutureInfo(account),
          balances: readFutureCoins(account).map((row) => ({
            ...row,
            currencyAlias: nameOf(row.currency),
            ...noPrices,
          })),
        },
      };
    }),
  );

const log = (tag: string, text: string) =>
  getTradeDependencyInstance().log(LogLevel.LEVEL_INFO, tag, text);

/** Fetches all accounts in one request. Logs which tokens were present, never the tokens. */
function fetchAllAccounts(owner: KeyHolder): Observable<FullBalance> {
  // The lite edition has its own path and log tag. It does without the swap token, which is
  // neither named in the log nor passed to the headers.
  const isLite = getTradeDependencyInstance().getProductType() === PRODUCT_TYPE.QUILMO_LITE;
  const [path, tag] = isLite ? ['/balances_lite/', 'balance-lite'] : ['/balances/', 'balance'];
  // Headers and host address are worked out in the callback, because they need the tokens. Of the
  // answer, only `total` is logged, so the rows of single coins stay out of the log.
  return withWalletTokens(owner, (tokens) => {
    // A missing token leaves a falsy entry, which is logged as an empty name between the dashes.
    // Each position keeps its meaning: without a trading token, the line reads
    // 'jwtToken--swapToken'.
    const tokenNames = [tokens.awsToken && 'jwtToken', tokens.tradingToken && 'tradingToken'];
    if (!isLite) tokenNames.push(tokens.swapToken && 'swapToken');
    log(tag, `request header: ${tokenNames.map((name) => name || '').join('-')}`);
    return getAnswer<AccountRecord>(
      hosts().walletApiHost + path,
      walletHeaders(tokens, isLite ? '' : tokens.swapToken),
    );
  }).pipe(
    tap(({ data }) => log(tag, `request result: ${JSON.stringify(data?.total ?? {})}`)),
    map(({ data }) => formatBalanceData(data ?? {}, coinNamesFor(owner))),
  );
}

export function fetchFullBalanceForTrade(
  owner: KeyHolder,
  balanceType?: string,
): Observable<FullBalance> {
  // Keys of this market can load one account alone. Another type, such as 'all', or a key of
  // another market leads to the request for all accounts, which ignores `balanceType`.
  if (owner.apiKey.market === ExchangeID.QUILMOV2) {
    if (balanceType === BALANCE_TYPE.TRADE) return fetchQuilmoSpotBalance(owner);
    if (balanceType === BALANCE_TYPE.FUTURE) return fetchQuilmoSwapBalance(owner);
  }
  return fetchAllAccounts(owner);
}
