/*
 * Runs the portfolio's hooks, history sync and order reader together with the app's store against
 * local services that are started here. The tests build on each other: the first one signs in as
 * user 100001, and later ones need that sign-in. Most tests change prices, orders or faults on the
 * services and then sync a key's history, either directly or through the rendered hooks. The last
 * two replace the sync by a mock and move a fake clock instead, since they check only when it is
 * called.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { defer, finalize, firstValueFrom, map, timer } from 'rxjs';
import { afterAll, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { startServicesThread } from '../../services/__fixtures__/servicesThread';
import { connectTrading } from '../../services/__fixtures__/trader';

// The hooks are rendered without any navigation, so the page counts as active throughout.
vi.mock('../navigation/usePageActive', () => ({ usePageActive: () => true }));

const services = await startServicesThread();
vi.stubGlobal('WebSocket', WebSocket);

// Sets the services' addresses first, because the app reads them when it is imported.
globalThis.kestrelvaneHost = services.settings;
/**
 * Static imports would run before the assignment above, wherever they are written. Modules that
 * load app code are therefore imported dynamically, from here on.
 */
const { NativeModules } = await import('react-native');
const { AppState } = await import('../start/AppState');
const { dispatch } = await import('../store/dispatch');
const { DataProviderConfigure } = await import('../start/hostServices');
const { LocalStorage } = await import('../device/LocalStorage');
const { ExchangeDataProvider } = await import('../markets/ExchangeDataProvider');
const { queryHourPrices } = await import('../markets/hourPrices');
const { HistoryBalanceManager } = await import('./HistoryBalanceManager');
const { ClosedOrderReader } = await import('./closedOrders');
const { State } = await import('@kestrelvane/trade_lib');
const { readHistory, writeHistory } = await import('./historyStorage');
const { worthOf } = await import('../keys/balances/keyBalances');
const { HistoryBalanceRange } = await import('./portfolioRecords');
const { useAccountHistoryBalances } = await import('./useAccountHistoryBalances');
const { useKeyHistoryBalanceMap } = await import('./useKeyHistoryBalanceMap');
const { useCurrentBalance } = await import('./useCurrentBalance');
const { useKeyBalances } = await import('../keys/balances/useKeyBalances');
const { useSyncHistoryBalanceEffect } = await import('./useSyncHistoryBalanceEffect');
const { TodayInitPriceProvider } = await import('./TodayInitPriceProvider');
const { DAY, HOUR, startOfHour } = await import('../widgets/times');
const { useTodayInitBalance } = await import('./useTodayInitBalance');
const { useTodayInitPrice } = await import('./useTodayInitPrice');
const { useTodayInitPriceEffect } = await import('./useTodayInitPriceEffect');

afterAll(() => {
  vi.unstubAllGlobals();
  return services.stop();
});

const wrapper = ({ children }: { children: ReactNode }) => (
  <Provider store={AppState.store}>{children}</Provider>
);

/** Returns the record of the user's key for an exchange. The Bybit key has expired. */
const key = (exchange: string) => ({
  ...{ exchange, key_id: `key-100001-${exchange}`, alias: '', exchangeIndex: 1 },
  isExpired: exchange === 'bybit',
});

/**
 * Each call names the complete list of keys: those that are left out no longer belong to the user.
 */
const showKeys = (...exchanges: string[]) =>
  dispatch('TYPE_KEY_INFO_LIST_UPDATE', { userId: '100001', keyInfos: exchanges.map(key) });

/**
 * Combines the hooks as a page would. The balances of the keys feed the current total and the
 * opening prices, the histories feed the curve and the opening balance, and what the sync effect
 * stores has to reach them through new renders alone.
 */
function usePortfolio() {
  const keyBalances = useKeyBalances(0);
  const histories = useKeyHistoryBalanceMap();
  useSyncHistoryBalanceEffect(0);
  useTodayInitPriceEffect(keyBalances, 0);
  return {
    keyBalances,
    curve: useAccountHistoryBalances(histories, HistoryBalanceRange.day180),
    current: useCurrentBalance(keyBalances),
    opening: useTodayInitBalance(histories),
    openingPrice: useTodayInitPrice('kucoin', 'BTC'),
  };
}

it('shows the current balance of all keys and their history of 180 days', async () => {
  const session = await services.local('session', { account: 'demo@kestrelvane.example' });
  // The session has to be stored before AppState.init runs. Only when the user's id has arrived in
  // the store are the keys added, which are dispatched for that same id.
  for (const name of ['account_token', 'account_info_new']) {
    await NativeModules.ConfigModule.setString(name, session[name]);
  }
  DataProviderConfigure();
  AppState.init();
  await vi.waitFor(() => expect(AppState.store.getState().accountInfo.userId).toBe('100001'));
  showKeys('kucoin', 'okex', 'bybit');

  const { result } = renderHook(usePortfolio, { wrapper });
  // Three keys are shown, but only two balances can come, since the Bybit key has expired.
  await waitFor(() => expect(result.current.current?.balances).toHaveLength(2));
  await waitFor(() => expect(result.current.opening?.balances).toHaveLength(2));
  const { current, opening, curve, keyBalances, openingPrice } = result.current;
  expect(keyBalances.map(({ state }) => state)).toEqual([2, 2, 3]);
  // The balance at midnight is close to the current one.
  expect((current?.total ?? 0) / (opening?.total ?? 0)).toBeCloseTo(1, 0);
  expect(curve).toHaveLength(180);
  // A curve that merely repeated the current balance would also have 180 points, but a single
  // total.
  expect(new Set(curve?.map(({ total }) => total)).size).toBeGreaterThan(150);
  expect(openingPrice).toBeGreaterThan(1000);

  // A second sync adds nothing: the history is complete until the next hour.
  expect(await HistoryBalanceManager.shared.syncHistoryBalance(key('kucoin'))).toBe(false);

  // After a change of the keys, no balance of the former keys is shown.
  act(() => showKeys('binance'));
  // Neither a balance nor a history of the Binance key has arrived yet, so the curve is unknown
  // and the list of balances empty.
  expect(result.current.curve).toBeUndefined();
  expect(result.current.current?.balances).toEqual([]);
});

it('keeps the balance history of a key unchanged when a bot starts and stops', async () => {
  const trading = await connectTrading({ port: Number(new URL(services.address).port) });
  for (const [coin, price] of Object.entries({ BTC: 60_000, ETH: 3000, SOL: 100 })) {
    await trading.setPrice(coin, price);
  }
  // The time is given in seconds, like the timestamps of the history.
  await trading.advanceTime(2);
  const trader = await trading.trader('demo@kestrelvane.example', 'kucoin');
  const { api } = ExchangeDataProvider.getExchangeDataProviderByKeyInfo(key('kucoin'));
  /**
   * Builds the history again, as on a new device, and returns the current and all past balances.
   */
  const readTotals = async () => {
    // With a stored history, the sync would only add the hours that are missing. It has to start
    // from nothing, or the bot's orders couldn't affect the older balances at all.
    writeHistory(trader.keyId, []);
    expect(await HistoryBalanceManager.shared.syncHistoryBalance(key('kucoin'))).toBe(true);
    const points = await firstValueFrom(readHistory(trader.keyId));
    const { trade } = await firstValueFrom(api.fetchFullBalanceObservable());
    // Leaves out the last hour: its prices can still change while it is less than a minute old.
    const pastPoints = points?.slice(0, -1) ?? [];
    // The current balance takes index 0 in each list, so that the comparison at the end sets it
    // against the current one of before, and each hour against the same hour.
    return [worthOf(trade).toNumber(), ...pastPoints.map(({ balance }) => balance)];
  };
  const before = await readTotals();
  // The range from 2700 to 3300 lies around the ETH price of 3000 that was set above.
  const { data } = await trader.create('/orders/:type/', 'grid_v3', 'ETH', {
    top: '3300',
    bottom: '2700',
    row: '21',
    grid_type: 'arithmetic',
    earn_coin: 'USDT',
    trend: 'long',
    base_total_investment: '0',
    quote_total_investment: '3000',
  });
  await trading.advanceTime(20);
  const during = await readTotals();
  await trader.bots('POST', `/orders/grid_v3/${data.kv_order_id}/cancel/`, {
    kv_order_id: data.kv_order_id,
    convert_into_earn_coin: false,
  });
  await trading.advanceTime(20);
  const after = await readTotals();
  for (const figures of [during, after]) {
    // The relative change: 10,050 after 10,000 gives 0.005, which is within the limit of 0.01. A
    // positive figure without a counterpart is divided by 0, and the resulting Infinity fails the
    // test.
    const changes = figures.map((figure, index) => Math.abs(figure / (before[index] ?? 0) - 1));
    // The history changes a little, because the key's other bots go on trading. If it left out the
    // coins of the new bot, it would change far more.
    expect(Math.max(...changes)).toBeLessThan(0.01);
  }
});

it('forgets balances older than the longest curve, and those from when the clock was fast', async () => {
  const keyInfo = key('okex');
  const hour = startOfHour();
  // The first hour lies far beyond the 180 days of the longest curve, the second one five hours
  // ahead. If the latter counted as the latest stored hour, the sync would find nothing to add.
  const strayHours = [hour - 400 * DAY, hour + 5 * HOUR];
  writeHistory(
    keyInfo.key_id,
    strayHours.map((timestamp) => ({ timestamp, balance: 1 })),
  );
  expect(await HistoryBalanceManager.shared.syncHistoryBalance(keyInfo)).toBe(true);
  const times = (await firstValueFrom(readHistory(keyInfo.key_id)))?.map(
    (point) => point.timestamp,
  );
  // 180 days have 4320 hours. A longer history shows that the sync has built the whole period and
  // didn't go on from a stray hour.
  expect(times?.length).toBeGreaterThan(180 * 24);
  // Checks the two hours separately: a single check with both would already pass if just one of
  // them were gone.
  expect(times).not.toEqual(expect.arrayContaining([strayHours[0]]));
  expect(times).not.toEqual(expect.arrayContaining([strayHours[1]]));
});

it('stores no history while the request for orders fails', async () => {
  // Sets a fault, starts the sync, and runs `meanwhile` while the sync is still pending. The
  // faults are deleted before the result is returned, so each call begins without those of the
  // previous one.
  const syncDuring = async (fault: object, meanwhile = () => {}) => {
    await services.local('faults', { path: 'closed_orders', ...fault });
    // No other test syncs this key. A result of false therefore means that the sync has stored
    // nothing, and not that its history was complete already.
    const syncing = HistoryBalanceManager.shared.syncHistoryBalance(key('quilmo.v2'));
    meanwhile();
    const hasGrown = await syncing;
    await fetch(`${services.address}/local/faults`, { method: 'DELETE' });
    return hasGrown;
  };
  const signInAs = (userId: string) => dispatch('type_account_refresh_info', { userId });
  expect(await syncDuring({ kind: 'error' })).toBe(false);
  // When another user signs in during the request, no history is stored: the previous user's orders
  // can't be read any more.
  expect(await syncDuring({ kind: 'delay', value: 50 }, () => signInAs('100002'))).toBe(false);
  signInAs('100001');

  // An exchange that always refuses its list of orders still gets a balance history.
  const fullDevice = vi.spyOn(LocalStorage, 'set').mockImplementation(() => {});
  // Since LocalStorage.set does nothing now, the new history exists only in the cache's memory.
  // The next check depends on finding it there.
  expect(await syncDuring({ kind: 'refuse' })).toBe(true);
  // A full device must not build the history again each time, which takes hundreds of requests. It
  // may do so once more if a new hour has just begun.
  await vi.waitFor(async () => expect(await syncDuring({ kind: 'refuse' })).toBe(false));
  fullDevice.mockRestore();
});

it('counts all orders of a pair with several pages, and changes no stored hour', async () => {
  const exchange = 'binance';
  const account = 'demo@kestrelvane.example';
  const trading = await connectTrading({ port: Number(new URL(services.address).port) });
  await trading.setPrice('ETH', 3000);
  await services.local('keys', { account, exchange, balances: { USDT: 100_000, ETH: 2 } });
  const trader = await trading.trader(account, exchange);
  const pair = { base: 'ETH', quote: 'USDT', symbol: 'ETH/USDT' };
  const purchase = { exchange, ...pair, type: 'market', side: 'buy', spending: '90' };
  // 1100 orders are more than the 1000 that the reader requests in a page, so the oldest ones only
  // come with a further request. At 90 dollars each, they cost 99,000 of the 100,000 USDT.
  for (let count = 0; count < 1100; count += 100) {
    await Promise.all(
      Array.from({ length: 100 }, () => trader.rpc('/trades/create_order', purchase)),
    );
  }
  // Makes the purchases twelve hours old.
  await trading.advanceTime(12 * HOUR);

  const keyInfo = { ...key(exchange), key_id: trader.keyId };
  // The stored hour is older than the purchases, so the sync has to calculate hours from before
  // and after them.
  const storedHour = startOfHour() - 30 * HOUR;
  writeHistory(trader.keyId, [{ timestamp: storedHour, balance: 1 }]);
  expect(await HistoryBalanceManager.shared.syncHistoryBalance(keyInfo)).toBe(true);
  const points = (await firstValueFrom(readHistory(trader.keyId))) ?? [];
  // The stored hour and the 30 that follow it, up to the current one.
  expect(points).toHaveLength(31);
  // A balance of 1 can't be right for this key. That it is still there shows that a stored hour
  // isn't calculated again.
  expect(points[0]).toEqual({ timestamp: storedHour, balance: 1 });

  // The hour of points[2], 28 hours ago and thus well before the purchases.
  const hour = storedHour + 2 * HOUR;
  const { prices } = await firstValueFrom(queryHourPrices(exchange, ['ETH'], hour - 1, hour));
  // Before all purchases, the key had its first coins, and 1000 dollars on the futures account.
  const firstBalance = 100_000 + 2 * (prices[0]?.usd_price ?? 0) + 1000;
  expect((points[2]?.balance ?? 0) / firstBalance).toBeCloseTo(1, 5);
});

it("knows today's opening balance while an exchange still refuses older orders", async () => {
  const exchange = 'mxc';
  const account = 'demo@kestrelvane.example';
  const trading = await connectTrading({ port: Number(new URL(services.address).port) });
  await services.local('keys', { account, exchange, balances: { USDT: 1000, ETH: 2 } });
  const trader = await trading.trader(account, exchange);
  const pair = { base: 'ETH', quote: 'USDT', symbol: 'ETH/USDT' };
  const purchase = { exchange, ...pair, type: 'market', side: 'buy', spending: '90' };
  // Gives the pair one order, whose id the reader then sends to ask for older ones.
  await trader.rpc('/trades/create_order', purchase);
  const keyInfo = { ...key(exchange), key_id: trader.keyId };
  act(() => {
    dispatch('TYPE_KEY_INFO_LIST_UPDATE', { userId: '100001', keyInfos: [keyInfo] });
  });
  const { result, unmount } = renderHook(
    () => {
      const histories = useKeyHistoryBalanceMap();
      return { histories, opening: useTodayInitBalance(histories) };
    },
    { wrapper },
  );

  // Refuses only requests with an order id. The first page of a pair is requested without one, so
  // the latest orders still arrive, while the sync keeps repeating its request for older ones.
  await services.local('faults', { path: 'closed_orders', body: 'orderId', kind: 'refuse' });
  const syncing = HistoryBalanceManager.shared.syncHistoryBalance(keyInfo);
  await waitFor(() => expect(result.current.opening?.balances).toHaveLength(1));
  const opening = result.current.opening?.total;
  expect(opening).toBeGreaterThan(2000);
  // The hours of today are kept apart from the stored history: they suffice for an opening
  // balance, but must not appear as a curve.
  expect(result.current.histories?.get(trader.keyId)?.histories).toBeUndefined();

  // The sync is still running, so its next retry succeeds and it can complete the history.
  await fetch(`${services.address}/local/faults`, { method: 'DELETE' });
  await act(() => syncing);
  await waitFor(() =>
    expect(result.current.histories?.get(trader.keyId)?.histories?.length).toBeGreaterThan(4000),
  );
  // The complete history has to give the same opening balance as the hours of today did, or the
  // figure would jump on the page.
  expect(result.current.opening?.total).toBe(opening);
  unmount();
});

it('requests orders again after a refusal', async () => {
  const provider = ExchangeDataProvider.getExchangeDataProviderByKeyInfo(key('kucoin'));
  const query = vi.spyOn(provider.api, 'queryClosedOrderPage');
  const [pair] = await firstValueFrom(provider.getExchangeSymbols());
  await services.local('faults', { path: 'closed_orders', kind: 'refuse', times: 1 });
  await new ClosedOrderReader(provider.api, pair ? [pair] : []).readSince(0);
  // The refused request and its repetition. A page with orders would lead to a third call, because
  // a start of 0 makes the reader ask for older ones.
  expect(query).toHaveBeenCalledTimes(2);
});

it('sends at most four requests for closed orders at a time, for all keys together', async () => {
  let running = 0;
  const runningCounts: number[] = [];
  const query = () =>
    defer(() => {
      running += 1;
      runningCounts.push(running);
      // Keeps each request open for a millisecond. With immediate answers, no two would ever run
      // at the same time.
      return timer(1).pipe(
        map(() => ({ orders: [] })),
        finalize(() => {
          running -= 1;
        }),
      );
    });
  const fetchOrders = async (exchange: string) => {
    const provider = ExchangeDataProvider.getExchangeDataProviderByKeyInfo(key(exchange));
    const pairs = await firstValueFrom(provider.getExchangeSymbols());
    vi.spyOn(provider.api, 'queryClosedOrderPage').mockImplementation(query);
    await new ClosedOrderReader(provider.api, pairs.slice(0, 10)).readSince(0);
  };
  await Promise.all(['kucoin', 'okex'].map(fetchOrders));
  vi.restoreAllMocks();
  // Two keys with ten pairs each. One request per pair is enough, since an empty page ends its
  // list.
  expect(runningCounts).toHaveLength(20);
  // Exactly four, not fewer: the requests do run side by side, and both readers share the same
  // four places.
  expect(Math.max(...runningCounts)).toBe(4);
});

it('syncs all histories every hour, and failed ones after growing pauses', async () => {
  showKeys('kucoin', 'okex');
  const { shared } = HistoryBalanceManager;
  const failed = new Set(['key-100001-okex']);
  // The effect learns from syncStateMap which keys have failed, so the mock has to set the state
  // as a real sync does.
  const sync = vi.spyOn(shared, 'syncHistoryBalance').mockImplementation(async ({ key_id }) => {
    shared.syncStateMap.set(key_id, failed.has(key_id) ? State.FAILED : State.DONE);
    return false;
  });
  // Starts in the hour after noon, so that no midnight falls into the simulated time and causes a
  // sync of its own.
  vi.useFakeTimers({ now: new Date().setHours(12) });
  const { unmount } = renderHook(() => useSyncHistoryBalanceEffect(0), { wrapper });
  vi.advanceTimersByTime(40_000);
  failed.clear();
  // The three steps add up to 40 + 120 + 3500 = 3660 seconds, just over an hour.
  vi.advanceTimersByTime(120_000);
  // After an hour on the open page, all histories are synced again.
  vi.advanceTimersByTime(3_500_000);
  unmount();
  // The key that failed is tried twice more on its own, while the other one waits for the hourly
  // sync.
  expect(sync.mock.calls.map(([{ exchange }]) => exchange)).toEqual([
    ...['kucoin', 'okex'],
    ...['okex', 'okex'],
    ...['kucoin', 'okex'],
  ]);
  sync.mockRestore();
});

it('updates the opening balance and prices at midnight while the page is open', () => {
  showKeys('kucoin');
  const sync = vi.spyOn(HistoryBalanceManager.shared, 'syncHistoryBalance').mockResolvedValue(true);
  const refreshPrices = vi.spyOn(TodayInitPriceProvider, 'refreshDataIfNeed');
  vi.useFakeTimers({ now: new Date().setHours(23, 50, 0, 0) });
  // Hour 24 is the start of the next day; the division turns milliseconds into the seconds of the
  // history.
  const midnight = new Date().setHours(24, 0, 0, 0) / 1000;
  // Created outside the hook, so that each render gets the same map and only the clock can change
  // the result.
  const noHistories = new Map();
  const { result, unmount } = renderHook(
    () => {
      useSyncHistoryBalanceEffect(0);
      useTodayInitPriceEffect([], 0);
      return useTodayInitBalance(noHistories)?.timestamp;
    },
    { wrapper },
  );
  // It is 23:59 now: the opening balance is still that of the old day, and the single calls come
  // from mounting.
  act(() => vi.advanceTimersByTime(9 * 60_000));
  expect(result.current).toBeLessThan(midnight);
  expect([sync, refreshPrices].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
  act(() => vi.advanceTimersByTime(2 * 60_000));
  // Effects of the render after midnight have run by the end of the previous act. One more
  // millisecond fires timers that they may have set without a delay.
  act(() => vi.advanceTimersByTime(1));
  expect(result.current).toBe(midnight);
  expect([sync, refreshPrices].map(({ mock }) => mock.calls.length)).toEqual([2, 2]);
  unmount();
  vi.restoreAllMocks();
});
