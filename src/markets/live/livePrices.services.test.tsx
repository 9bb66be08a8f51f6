/*
 * Runs the hooks for live prices, order books and trades against local services over a real
 * WebSocket. The tests compare two sides: what the hooks return to a screen, and which channels
 * the service says the app is subscribed to. Rendering a hook stands for opening a screen,
 * unmounting it for closing one. The services must run before the app's modules are imported, and
 * the tests share both the services and the quotation socket. Some tests also make the service cut
 * connections or send broken messages.
 */
import { renderHook, waitFor } from '@testing-library/react';
import { filter } from 'rxjs';
import { afterAll, afterEach, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { startServicesThread } from '../../../services/__fixtures__/servicesThread';
import { seededRandom } from '../../../services/core/random';

// Rendered hooks count as part of a visible page until a test makes this mock return false.
vi.mock('../../navigation/usePageActive', () => ({ usePageActive: vi.fn(() => true) }));

const services = await startServicesThread();
vi.stubGlobal('WebSocket', WebSocket);

// The addresses of the local services must be set before the app's modules are loaded, because
// these read them.
globalThis.kestrelvaneHost = services.settings;
const { Config } = await import('../../device/Config');
const { GlobalTickerCache } = await import('../../device/GlobalTickerCache');
const { LocalStorage } = await import('../../device/LocalStorage');
const { usePageActive } = await import('../../navigation/usePageActive');
const { DataProviderConfigure } = await import('../../start/hostServices');
const { ExchangeDataProvider } = await import('../ExchangeDataProvider');
const { getQuotationWebSocket } = await import('../quotationSocket');
const { useExchangeDepthData } = await import('./useExchangeDepthData');
const { useExchangeTickerMap } = await import('./useExchangeTickerMap');
const { useExchangeTrades } = await import('./useExchangeTrades');
const { useTicker } = await import('./useTicker');
const { useTickerMap } = await import('./useTickerMap');

DataProviderConfigure();

afterEach(() => vi.mocked(usePageActive).mockReturnValue(true));
// The app's socket is closed before the services stop. Vitest waits for a promise returned from
// here.
afterAll(() => {
  getQuotationWebSocket().close();
  vi.unstubAllGlobals();
  return services.stop();
});

const BTC = { exchange: 'binance', base: 'BTC', quote: 'USDT' };
const ETH = { exchange: 'okex', base: 'ETH', quote: 'USDT' };
const SOL = { exchange: 'quilmo.v2', base: 'SOL', quote: 'USDT' };

interface Connection {
  channels: Record<string, { exchange: string; base?: string }[]>;
}

/** The app's subscriptions as the service knows them, such as "tickers.price binance BTC". */
async function subscribedChannels(): Promise<string[]> {
  const answer = await fetch(`${services.address}/local/quotations`);
  const connections: Connection[] = await answer.json();
  // A selection without a base means the whole exchange and is written as "*". Sorting makes the
  // result independent of the order in which screens subscribed.
  return connections
    .flatMap(({ channels }) =>
      Object.entries(channels).flatMap(([channel, selections]) =>
        selections.map(({ exchange, base = '*' }) => `${channel} ${exchange} ${base}`),
      ),
    )
    .sort();
}

/**
 * Polls until the service knows exactly these subscriptions, no more and no fewer. The names must
 * be given in sorted order; without any, the app must have no subscription left.
 */
const waitForChannels = (...names: string[]) =>
  vi.waitFor(async () => expect(await subscribedChannels()).toEqual(names));

const showTicker = ({ exchange, base, quote } = BTC) =>
  renderHook(() => useTicker(exchange, base, quote));

it('shows the last price of the previous run at once, but computes no profits of bots from it', async () => {
  const gone = { exchange: 'quilmo.v2', base: 'GONE', quote: 'USDT', symbol: 'GONE/USDT' };
  // The quotation socket could restore prices, too. It must not, since the bots' cards use them.
  await Config.setString('quilmo_cached_ticker_key', JSON.stringify([{ ...gone, latest: 1 }]));
  const onBotPrices = vi.fn();
  // Empty batches are ignored, so a single call of the callback means that a stored price has
  // reached the bots.
  const botPrices = ExchangeDataProvider.getTickerObservableBatch([
    { ...gone, market: gone.exchange },
  ])
    .pipe(filter((tickers) => tickers.length > 0))
    .subscribe(onBotPrices);
  const receivedAt = Date.now() - 3_600_000;
  // The price differs from the 1 stored for the quotation socket, so the 2 expected below shows
  // which of the two caches it came from.
  LocalStorage.setObject('global_ticker_cache', { data: [{ ...gone, latest: 2, receivedAt }] });
  // The screens open before the stored prices have been read.
  const key = 'quilmo.v2-GONE/USDT';
  const screens = [
    showTicker(gone),
    renderHook(() => useTickerMap([gone])[key]),
    renderHook(() => useExchangeTickerMap('quilmo.v2')[key]),
  ];
  // The hooks are already mounted and get nothing but this call, so they must update by themselves
  // once the stored prices are there.
  GlobalTickerCache.shared.init();
  await waitFor(() =>
    expect(screens.map(({ result }) => result.current?.latest)).toEqual([2, 2, 2]),
  );
  expect(onBotPrices).not.toHaveBeenCalled();
  botPrices.unsubscribe();
  for (const screen of screens) screen.unmount();
});

it('subscribes once for several screens, and unsubscribes when the last one closes', async () => {
  // All three screens need BTC, but the service must see it once.
  const screens = [showTicker(), showTicker(), renderHook(() => useTickerMap([BTC, ETH]))];
  await waitForChannels('tickers.price binance BTC', 'tickers.price okex ETH');
  for (const { result } of screens) await waitFor(() => expect(result.current).toBeTruthy());

  // The first to close is the screen with both pairs, which ends the subscription to ETH. Of the
  // two others one remains, and BTC must stay subscribed for it.
  screens.pop()?.unmount();
  screens.pop()?.unmount();
  await waitForChannels('tickers.price binance BTC');
  vi.mocked(usePageActive).mockReturnValue(false);
  // The mock's new value takes effect when the hook renders again.
  screens[0]?.rerender();
  await waitForChannels();
  // A hidden screen keeps its last price.
  expect(screens[0]?.result.current).toMatchObject({ base: 'BTC' });
});

it('subscribes after a reconnect to exactly the pairs that screens show then', async () => {
  const leaving = showTicker(ETH);
  const staying = showTicker(BTC);
  const book = renderHook(() => useExchangeDepthData('quilmo.v2', 'BTC.SWAP', 'USDT'));
  // The order book of this swap comes from another market id than the one the screen asked for,
  // and the subscription below names that id as well. Waiting for the book makes sure that the
  // connection is in use before it is cut.
  await waitFor(() => expect(book.result.current?.market).toBe('quilmo.binance.swap'));
  const path = '/stream/v2';
  // The first attempt to reconnect fails, so that the screens can change while there is no
  // connection.
  await services.local('faults', { path, kind: 'cut', times: 1 });
  await services.local('sockets/cut', { path });
  // The service has noticed the cut once it lists no subscriptions. ETH is closed and SOL opened
  // after that, so the new connection must leave out the one and include the other.
  await waitForChannels();
  leaving.unmount();
  const coming = showTicker(SOL);
  await waitForChannels(
    'order.book quilmo.binance.swap BTC.SWAP',
    'tickers.price binance BTC',
    'tickers.price quilmo.v2 SOL',
  );
  // A screen keeps its last price without a connection, so having a price proves nothing. It has
  // to change to show that pushes arrive again.
  const { latest } = staying.result.current ?? {};
  await waitFor(() => expect(staying.result.current?.latest).not.toBe(latest));
  for (const screen of [staying, coming, book]) screen.unmount();
});

it('subscribes to exactly the visible pairs while screens change and the connection fails', async () => {
  // Each hook with the channels it needs. A whole exchange and a single pair of it are separate
  // subscriptions, even if both are open.
  const screens: [() => unknown, ...string[]][] = [
    [() => useTicker('binance', 'BTC', 'USDT'), 'tickers.price binance BTC'],
    [() => useTickerMap([BTC, ETH]), 'tickers.price binance BTC', 'tickers.price okex ETH'],
    [() => useExchangeTickerMap('binance'), 'tickers.price binance *'],
    [() => useExchangeTickerMap('quilmo.v2'), 'tickers.price quilmo.v2 *'],
    [() => useExchangeDepthData('okex', 'ETH', 'USDT'), 'order.book okex ETH'],
    [() => useExchangeTrades('binance', 'BTC', 'USDT'), 'trades.history binance BTC'],
  ];
  const path = '/stream/v2';
  // Besides lost connections, these include a push with an empty entry, a message that breaks off
  // in the middle of its JSON, and a cut that hits the next connection.
  const faults: [string, object][] = [
    ['sockets/cut', { path }],
    ['sockets/close', { path }],
    ['sockets/send', { path, text: '{"channel":"tickers.price","data":[null]}' }],
    ['sockets/send', { path, text: '{"channel":' }],
    ['faults', { path, kind: 'cut', times: 1 }],
  ];
  // The fixed seed repeats the same choice of screens, faults and pauses in every run.
  const random = seededRandom(7);
  const below = (end: number) => Math.floor(random() * end);
  const shown: { names: string[]; unmount(): void }[] = [];
  for (let step = 0; step < 120; step += 1) {
    const [hook, ...names] = screens[below(screens.length)] ?? [() => {}];
    // Opening is slightly likelier than closing, so some screens tend to pile up. Closing does
    // nothing while none is open.
    if (random() < 0.52) shown.push({ names, unmount: renderHook(hook).unmount });
    else shown.splice(below(shown.length), 1)[0]?.unmount();
    // Every tenth step causes a fault, twelve in all. The pause of up to half a second lets the
    // following changes fall into different phases of the reconnection.
    if (step % 10 > 0) continue;
    const [fault = '', details] = faults[below(faults.length)] ?? [];
    await services.local(fault, details);
    await new Promise((resolve) => setTimeout(resolve, below(500)));
  }
  // Several open screens may need the same channel, which the service must list once.
  await waitForChannels(...new Set(shown.flatMap(({ names }) => names).sort()));
  // Opened before the others close, so this channel has to survive the end of any other screen
  // that shares it.
  const operators = renderHook(() => useExchangeTickerMap('quilmo.v2'));
  for (const { unmount } of shown) unmount();
  await waitForChannels('tickers.price quilmo.v2 *');
  operators.unmount();
  await waitForChannels();
});

it('never shows data of the previous pair, or of the same pair on the previous exchange', async () => {
  // Filled during rendering, because foreign data might be visible for just one render after a
  // switch and be gone from the final result.
  const foreign: unknown[] = [];
  const { rerender, result } = renderHook(
    ({ exchange, base, quote }) => {
      const ticker = useTicker(exchange, base, quote);
      const book = useExchangeDepthData(exchange, base, quote);
      const trades = useExchangeTrades(exchange, base, quote) ?? [];
      const sources = [
        ...(ticker ? [[ticker.exchange, ticker.base, ticker.quote]] : []),
        ...(book ? [[book.market, book.base, book.quote]] : []),
        // Trades don't name their exchange.
        ...trades.map((trade) => [exchange, trade.base, trade.quote]),
      ];
      const shown = [exchange, base, quote].join();
      foreign.push(...sources.filter((source) => source.join() !== shown));
      return sources;
    },
    { initialProps: BTC },
  );
  // The first three switches change one thing each: the exchange, the base, then the quote. The
  // last two change several at once.
  for (const pair of [{ ...BTC, exchange: 'okex' }, ETH, { ...ETH, quote: 'BTC' }, SOL, BTC]) {
    // Ticker and order book make two sources at most, so a third means that trades have arrived
    // too. Switching earlier could miss data left over from the pair.
    await waitFor(() => expect(result.current.length).toBeGreaterThan(2));
    rerender(pair);
  }
  expect(foreign).toEqual([]);
});

it('updates the prices of an exchange only for new pairs, or at every push on request', async () => {
  const calm = renderHook(() => useExchangeTickerMap('kucoin'));
  const lively = renderHook(() => useExchangeTickerMap('kucoin', true));
  const priceOf = (map: typeof calm) => map.result.current['kucoin-BTC/USDT']?.latest;
  await waitFor(() => expect(priceOf(calm)).toBeGreaterThan(0));
  const first = priceOf(calm);
  // A changed price here proves that a push has arrived since `first` was read. Only then does the
  // unchanged price of the calm hook mean anything.
  await waitFor(() => expect(priceOf(lively)).not.toBe(first));
  expect(priceOf(calm)).toBe(first);
  expect(Object.values(calm.result.current).every(({ exchange }) => exchange === 'kucoin')).toBe(
    true,
  );
});
