import {
  ExchangeID,
  type ExchangeOrder,
  type ExchangeSymbol,
  isRefusal,
  requestWithRetry,
  State,
} from '@kestrelvane/trade_lib';
import { catchError, firstValueFrom, map, of } from 'rxjs';
import { watchUser } from '../account/watchUser';
import { hasSeparateFutures, worthOf } from '../keys/keyBalances';
import type { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import { findTargetItem } from '../markets/findTargetItem';
import { type HourPrice, queryHourPrices } from '../markets/hourPrices';
import { loadDataProviders } from '../markets/loadDataProviders';
import type { KeyInfo } from '../store/keyInfoSlice';
import { updatePortfolioUpdateTime } from '../store/mixDataSlice';
import {
  mergePoints,
  reconstructHoldings,
  type SimpleBalance,
  type SlotMap,
} from './balanceHistory';
import { readHistory, writeHistory } from './historyStorage';
import type { HistoryBalancePoint } from './portfolioRecords';
import { DAY, HOUR, nowInSeconds } from './times';

const MAX_HISTORY_SECONDS = 180 * DAY;
/** As many requests as run at the same time. */
const BATCH_SIZE = 32;

/** What a key holds now: where the walk into the past begins. */
export interface LatestBalance {
  simpleBalances: SimpleBalance[];
  /** In US dollars. Futures balances aren't followed back. */
  futureTotal: number;
}

/** Answers in the order of the items; the next batch waits for the whole one before. */
async function inBatches<Item, Answer>(
  items: readonly Item[],
  fetchOne: (item: Item) => Promise<Answer>,
): Promise<Answer[]> {
  const answers: Answer[] = [];
  for (let start = 0; start < items.length; start += BATCH_SIZE) {
    answers.push(...(await Promise.all(items.slice(start, start + BATCH_SIZE).map(fetchOne))));
  }
  return answers;
}

/**
 * Exchanges tell only what a key holds now. So the app keeps an hourly history of its own, which it
 * continues from the key's orders and past prices whenever the portfolio is looked at.
 */
export class HistoryBalanceManager {
  static readonly shared = new HistoryBalanceManager();

  /** By key id. */
  readonly syncStateMap = new Map<string, State>();

  async getLatestBalance({ api }: ExchangeDataProvider): Promise<LatestBalance> {
    const { trade, swap } = await firstValueFrom(api.fetchFullBalanceObservable());
    return {
      simpleBalances: trade.flatMap(({ currency, balance, usdPrice = 0 }) =>
        balance > 0 && usdPrice > 0 ? { currency, amount: balance, price: usdPrice } : [],
      ),
      futureTotal: worthOf(swap).toNumber(),
    };
  }

  /** The closed orders of these pairs, the latest first. */
  async getAllOrders(
    { api }: ExchangeDataProvider,
    symbols: readonly ExchangeSymbol[],
  ): Promise<ExchangeOrder[]> {
    const pages = await inBatches(symbols, ({ base, quote }) =>
      firstValueFrom(
        requestWithRetry(
          () =>
            api.queryCustomOrderPage(
              // What is built without them stays for ever.
              { base, quote, includeStrategy: true, limit: 1000, mustSucceed: true },
              false,
              false,
            ),
          { name: 'getAllOrders', maxRetryCount: 2 },
        ).pipe(
          catchError((failure: unknown) => {
            // Some exchanges never tell their orders. Others only refuse too many requests at once.
            if (isRefusal(failure)) return of([]);
            throw failure;
          }),
        ),
      ),
    );
    return (
      pages
        .flat()
        // Closed orders tell only when they were traded last.
        .map((order) => ({
          ...order,
          closeTimestamp: order.closeTimestamp || order.lastTradeTime || 0,
        }))
        .sort((one, other) => other.closeTimestamp - one.closeTimestamp)
    );
  }

  /** Puts the price of its hour on everything held. Without one the price of today stays. */
  async fillPrice(slots: SlotMap, exchange: string, firstSlot: number): Promise<void> {
    const currencies = [...new Set([...slots.values()].flat().map(({ currency }) => currency))];
    const endTime = nowInSeconds();
    const histories = await inBatches(currencies, async (currency) => {
      const prices = await this.queryPrices(exchange, currency, firstSlot, endTime);
      return [currency, prices] as const;
    });
    const pricesOf = new Map(histories);
    for (const [slot, holdings] of slots) {
      for (const balance of holdings) {
        const price = findTargetItem(pricesOf.get(balance.currency), slot - 1, 'timestamp');
        if (price) balance.price = price.usd_price;
      }
    }
  }

  private queryPrices(
    exchange: string,
    currency: string,
    start: number,
    end: number,
  ): Promise<HourPrice[]> {
    const noPrices = { code: 'no prices' };
    return firstValueFrom(
      requestWithRetry(
        () =>
          queryHourPrices(exchange, [currency], start, end).pipe(
            map(({ error_code, prices }) => {
              if (error_code !== 0) throw noPrices;
              return prices;
            }),
          ),
        { name: 'fillPrice', maxRetryCount: 2 },
      ).pipe(
        catchError((error: unknown) => {
          if (error === noPrices) return of([]);
          throw error;
        }),
      ),
    );
  }

  mergeHistoryBalance(
    stored: readonly HistoryBalancePoint[],
    slots: SlotMap,
    futureTotal: number,
  ): HistoryBalancePoint[] {
    return mergePoints(stored, slots, futureTotal);
  }

  /** Whether the key's history has grown. */
  async startSync(keyInfo: KeyInfo): Promise<boolean> {
    const { exchange, key_id } = keyInfo;
    if (exchange === ExchangeID.BYBIT) return false;
    const isSameUser = watchUser();
    const now = nowInSeconds();
    const lastSlot = now - (now % HOUR);
    const stored = (await firstValueFrom(readHistory(key_id).pipe(catchError(() => of([]))))) ?? [];
    const lastPoint = stored.at(-1);
    const firstSlot = lastPoint
      ? lastPoint.timestamp + HOUR
      : now - (now % DAY) - MAX_HISTORY_SECONDS;
    if (firstSlot > lastSlot) return false;

    const providers = await loadDataProviders();
    const provider = providers.getExchangeDataProviderByKeyInfo(keyInfo);
    const symbols = await firstValueFrom(provider.getExchangeSymbols(false));
    const { simpleBalances, futureTotal } = await this.getLatestBalance(provider);
    const snapshotTime = nowInSeconds();
    const heldCurrencies = new Set(simpleBalances.map(({ currency }) => currency));
    const orders = await this.getAllOrders(
      provider,
      symbols.filter(({ base }) => heldCurrencies.has(base)),
    );
    const slots = await HistoryBalanceManager.getHistoryBalanceMap(
      simpleBalances,
      orders,
      snapshotTime,
      firstSlot,
      lastSlot,
    );
    await this.fillPrice(slots, exchange, firstSlot);
    // The services refuse the next user what belongs to this one, orders too.
    if (!isSameUser()) return false;
    const ownFutures = hasSeparateFutures(keyInfo) ? futureTotal : 0;
    writeHistory(key_id, this.mergeHistoryBalance(stored, slots, ownFutures));
    return true;
  }

  /** Never fails. Whether the key's history has grown. */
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
    return reconstructHoldings(simpleBalances, orders, snapshotTime, firstSlot, lastSlot);
  }
}
