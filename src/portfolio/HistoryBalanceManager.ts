import { ExchangeID, type ExchangeOrder, State } from '@kestrelvane/trade_lib';
import { firstValueFrom } from 'rxjs';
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
import { DAY, HOUR, startOfToday } from '../widgets/times';
import {
  mergePoints,
  reconstructHoldings,
  type SimpleBalance,
  type SlotMap,
} from './balanceHistory';
import { ClosedOrderReader } from './closedOrders';
import { fetchEach } from './fetchEach';
import { hoursOfToday, readHistory, writeHistory } from './historyStorage';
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

  /**
   * Returns closed orders, the last closed first: all since `start`, or without it only the latest
   * of each pair, which arrive sooner.
   */
  async getAllOrders(reader: ClosedOrderReader, start?: number): Promise<ExchangeOrder[]> {
    const orders = await (start === undefined ? reader.readLatest() : reader.readSince(start));
    return (
      orders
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
    const pricesOf = new Map<string, HourPrice[]>();
    await fetchEach(currencies, {
      request: (currency) => fetchSharedPrices(exchange, currency, firstSlot),
      onAnswer: (currency, prices) => pricesOf.set(currency, prices),
      maxRetryCount: 2,
      answerAfter: (failure) => (failure === NO_PRICES ? [] : undefined),
    });
    for (const [slot, holdings] of slots) {
      for (const balance of holdings) {
        const price = findTargetItem(pricesOf.get(balance.currency), slot - 1, 'timestamp');
        if (price) balance.price = price.usd_price;
      }
    }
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
    const ownFutures = hasSeparateFutures(keyInfo) ? futureTotal : 0;
    const addHours = async (
      points: readonly HistoryBalancePoint[],
      start: number,
      orders: readonly ExchangeOrder[],
    ) => {
      const slots = await HistoryBalanceManager.getHistoryBalanceMap(
        simpleBalances,
        orders,
        snapshotTime,
        start,
        lastSlot,
      );
      await this.fillPrice(slots, exchange, firstSlot);
      return this.mergeHistoryBalance(points, slots, ownFutures);
    };

    const heldCurrencies = new Set(simpleBalances.map(({ currency }) => currency));
    const reader = new ClosedOrderReader(
      provider.api,
      symbols.filter(({ base }) => heldCurrencies.has(base)),
    );
    const midnight = startOfToday();
    const midnightSlot = midnight - (midnight % HOUR);
    if (firstSlot < midnightSlot) {
      const today = await addHours([], midnightSlot, await this.getAllOrders(reader));
      if (!isSameUser()) return false;
      hoursOfToday.set(key_id, today);
      updatePortfolioUpdateTime();
    }
    const history = await addHours(stored, firstSlot, await this.getAllOrders(reader, firstSlot));
    // Stores nothing if another user has signed in meanwhile: the requests for this user's orders
    // were refused then, and the history would be wrong.
    if (!isSameUser()) return false;
    writeHistory(key_id, history);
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
