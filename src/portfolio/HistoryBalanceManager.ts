import {
  ExchangeID,
  type ExchangeOrder,
  type ExchangeSymbol,
  requestWithRetry,
  State,
} from '@kestrelvane/trade_lib';
import { catchError, firstValueFrom, forkJoin, type Observable, of } from 'rxjs';
import { watchUser } from '../account/watchUser';
import { nowInSeconds } from '../device/nowInSeconds';
import { inBackground } from '../device/requestTurns';
import { hasSeparateFutures, worthOf } from '../keys/balances/keyBalances';
import type { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import { findTargetItem } from '../markets/findTargetItem';
import type { HourPrice } from '../markets/hourPrices';
import { loadDataProviders } from '../markets/loadDataProviders';
import type { KeyInfo } from '../store/AppStoreState';
import { updatePortfolioUpdateTime } from '../store/mixDataSlice';
import { DAY, HOUR } from '../widgets/times';
import {
  mergePoints,
  reconstructHoldings,
  type SimpleBalance,
  type SlotMap,
} from './balanceHistory';
import { fetchClosedOrders } from './closedOrders';
import { readHistory, writeHistory } from './historyStorage';
import { type HistoryBalancePoint, HistoryBalanceRange } from './portfolioRecords';
import { fetchSharedPrices, NO_PRICES } from './sharedPrices';

/** The span of the longest balance curve. */
const MAX_HISTORY_SECONDS = HistoryBalanceRange.day180 * DAY;

/** The current balance of an API key, from which its past balances are reconstructed. */
export interface LatestBalance {
  simpleBalances: SimpleBalance[];
  /**
   * The value of the futures account in US dollars. The same amount is added to every past hour.
   */
  futureTotal: number;
}

/**
 * Returns the answers to all requests, in their order. After a failure, drops the requests that are
 * still waiting.
 */
const fetchAll = async <Answer>(requests: readonly Observable<Answer>[]): Promise<Answer[]> =>
  requests.length > 0 ? firstValueFrom(forkJoin(requests)) : [];

/**
 * Stores an hourly balance history of each API key, because exchanges only return the current
 * balance. Whenever the portfolio is open, missing hours are reconstructed from the key's closed
 * orders and past prices.
 */
export class HistoryBalanceManager {
  static readonly shared = new HistoryBalanceManager();

  /** The state of the last or running sync of each key's history, by key id. */
  readonly syncStateMap = new Map<string, State>();

  async getLatestBalance({ api }: ExchangeDataProvider): Promise<LatestBalance> {
    const { trade, swap } = await firstValueFrom(
      inBackground(() => api.fetchFullBalanceObservable()),
    );
    return {
      simpleBalances: trade.flatMap(({ currency, balance, usdPrice = 0 }) =>
        balance > 0 && usdPrice > 0 ? { currency, amount: balance, price: usdPrice } : [],
      ),
      futureTotal: worthOf(swap).toNumber(),
    };
  }

  /** Fetches the closed orders of these pairs since `start`, the latest first. */
  async getAllOrders(
    { api }: ExchangeDataProvider,
    symbols: readonly ExchangeSymbol[],
    start: number,
  ): Promise<ExchangeOrder[]> {
    const orders = await fetchAll(symbols.map((symbol) => fetchClosedOrders(api, symbol, start)));
    return (
      orders
        .flat()
        // Uses the time of the last trade for closed orders that lack `closeTimestamp`.
        .map((order) => ({
          ...order,
          closeTimestamp: order.closeTimestamp || order.lastTradeTime || 0,
        }))
        .sort((one, other) => other.closeTimestamp - one.closeTimestamp)
    );
  }

  /**
   * Sets the price of each coin in `slots`, the holdings of each hour, to its price at that hour.
   * Coins without a past price keep today's price.
   */
  async fillPrice(slots: SlotMap, exchange: string, firstSlot: number): Promise<void> {
    const currencies = [...new Set([...slots.values()].flat().map(({ currency }) => currency))];
    const priceLists = await fetchAll(
      currencies.map((currency) => this.queryPrices(exchange, currency, firstSlot)),
    );
    const pricesOf = new Map(currencies.map((currency, index) => [currency, priceLists[index]]));
    for (const [slot, holdings] of slots) {
      for (const balance of holdings) {
        const price = findTargetItem(pricesOf.get(balance.currency), slot - 1, 'timestamp');
        if (price) balance.price = price.usd_price;
      }
    }
  }

  private queryPrices(exchange: string, currency: string, start: number): Observable<HourPrice[]> {
    return requestWithRetry(() => fetchSharedPrices(exchange, currency, start), {
      name: 'fillPrice',
      maxRetryCount: 2,
    }).pipe(
      catchError((error: unknown) => {
        if (error === NO_PRICES) return of([]);
        throw error;
      }),
    );
  }

  mergeHistoryBalance(
    stored: readonly HistoryBalancePoint[],
    slots: SlotMap,
    futureTotal: number,
  ): HistoryBalancePoint[] {
    return mergePoints(stored, slots, futureTotal);
  }

  /**
   * Adds the missing hours to the key's history. Resolves with false when there was nothing to add.
   */
  async startSync(keyInfo: KeyInfo): Promise<boolean> {
    const { exchange, key_id } = keyInfo;
    if (exchange === ExchangeID.BYBIT) return false;
    const isSameUser = watchUser();
    const now = nowInSeconds();
    const oldestSlot = now - (now % DAY) - MAX_HISTORY_SECONDS;
    const lastSlot = now - (now % HOUR);
    // Drops points that no curve shows any more, and those of later hours, which were stored while
    // the device's clock was fast.
    const stored = ((await firstValueFrom(readHistory(key_id))) ?? []).filter(
      ({ timestamp }) => timestamp >= oldestSlot && timestamp <= lastSlot,
    );
    const lastPoint = stored.at(-1);
    const firstSlot = lastPoint ? lastPoint.timestamp + HOUR : oldestSlot;
    if (firstSlot > lastSlot) return false;

    const providers = await loadDataProviders();
    const provider = providers.getExchangeDataProviderByKeyInfo(keyInfo);
    const symbols = await firstValueFrom(inBackground(() => provider.getExchangeSymbols(false)));
    const { simpleBalances, futureTotal } = await this.getLatestBalance(provider);
    const snapshotTime = nowInSeconds();
    const heldCurrencies = new Set(simpleBalances.map(({ currency }) => currency));
    const orders = await this.getAllOrders(
      provider,
      symbols.filter(({ base }) => heldCurrencies.has(base)),
      firstSlot,
    );
    const slots = await HistoryBalanceManager.getHistoryBalanceMap(
      simpleBalances,
      orders,
      snapshotTime,
      firstSlot,
      lastSlot,
    );
    await this.fillPrice(slots, exchange, firstSlot);
    // Stores nothing if another user has signed in meanwhile: the requests for this user's orders
    // were refused then, and the history would be wrong.
    if (!isSameUser()) return false;
    const ownFutures = hasSeparateFutures(keyInfo) ? futureTotal : 0;
    writeHistory(key_id, this.mergeHistoryBalance(stored, slots, ownFutures));
    return true;
  }

  /** Runs `startSync`, but never rejects, and never runs twice at the same time for a key. */
  async syncHistoryBalance(keyInfo: KeyInfo): Promise<boolean> {
    const { key_id } = keyInfo;
    if (this.syncStateMap.get(key_id) === State.ING) return false;
    this.syncStateMap.set(key_id, State.ING);
    try {
      const hasGrown = await this.startSync(keyInfo);
      this.syncStateMap.set(key_id, State.DONE);
      if (hasGrown) updatePortfolioUpdateTime();
      return hasGrown;
    } catch {
      this.syncStateMap.set(key_id, State.FAILED);
      return false;
    }
  }

  static async getHistoryBalanceMap(
    simpleBalances: readonly SimpleBalance[],
    orders: readonly ExchangeOrder[],
    snapshotTime: number,
    firstSlot: number,
    lastSlot: number,
  ): Promise<SlotMap> {
    return reconstructHoldings(simpleBalances, orders, { snapshotTime, firstSlot, lastSlot });
  }
}
