/*
 * Checks which market `openCoinMarketPage` chooses, by collecting the parameters of each
 * navigation in `opened`. Before each test the storage and the cached pair lists are emptied, the
 * native search is replaced and the app is started. The replaced search returns the whole
 * `database` whatever the query is, so the filters and the sorting of the tested code decide the
 * result.
 */
import { type NativeMarket, NativeModules } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { settle, startApp, stored } from '../start/__fixtures__/phone';
import { TYPE_KEY_INFO_LIST_UPDATE } from '../store/actionTypes';
import { dispatch } from '../store/dispatch';
import { ExchangeDataProvider } from './ExchangeDataProvider';
import { openCoinMarketPage } from './openCoinMarketPage';

const market = (exchange: string, quote: string, fullName = 'Coin'): NativeMarket => ({
  exchange,
  base: 'COIN',
  quote,
  fullName,
});

let database: NativeMarket[];
let opened: object[];
const navigation = { navigate: (_: string, params: object) => opened.push(params) };

beforeEach(async () => {
  await stored.clear();
  // The map belongs to the class and would carry the kucoin pairs of one test into the next.
  ExchangeDataProvider.symbolCacheMap.clear();
  opened = [];
  database = [
    market('upbit', 'USDT'),
    market('binance', 'USDT'),
    market('okex', 'USDT'),
    market('okex', 'ETH'),
    market('gate.io', 'BTC', 'Another coin'),
  ];
  // Reads `database` at each call, so a test can still assign another list after this setup.
  vi.spyOn(NativeModules.NativeUtils, 'searchMarket').mockImplementation(async () => database);
  startApp();
  await settle();
});

const symbol = (quote: string, { isSpot = true } = {}) => ({
  symbol: `COIN/${quote}`,
  base: isSpot ? 'COIN' : 'COIN.SWAP',
  quote,
  baseDisplay: 'COIN',
  isLeverage: false,
  isSpot,
  precision: 2,
  amount: 2,
  marketOrderEnable: true,
});

it('opens a pair without a search when exchange, base and quote are given', async () => {
  await openCoinMarketPage(navigation, 'BTC', 'USDT', 'binance', 'Bitcoin');
  expect(opened).toEqual([
    { base: 'BTC', quote: 'USDT', exchange: 'binance', fullName: 'Bitcoin' },
  ]);
  expect(NativeModules.NativeUtils.searchMarket).not.toHaveBeenCalled();
});

it('chooses the preferred quote among the exchange’s own pairs', async () => {
  // Without a quote, COIN becomes COIN/BTC: ETH comes first in this list, but BTC is preferred,
  // and the USDT pair belongs to COIN.SWAP.
  ExchangeDataProvider.symbolCacheMap.set('exchange_symbols_kucoin', [
    symbol('ETH'),
    symbol('BTC'),
    symbol('USDT', { isSpot: false }),
  ]);
  await openCoinMarketPage(navigation, 'COIN', undefined, 'kucoin');
  await openCoinMarketPage(navigation, 'COIN.SWAP', undefined, 'kucoin');
  await openCoinMarketPage(navigation, 'COIN', 'ETH', 'kucoin');
  expect(opened).toMatchObject([
    { exchange: 'kucoin', base: 'COIN', quote: 'BTC' },
    { exchange: 'kucoin', base: 'COIN.SWAP', quote: 'USDT' },
    { exchange: 'kucoin', base: 'COIN', quote: 'ETH' },
  ]);
});

it('finds the given pair on the exchanges of the user’s keys, then on the main exchanges', async () => {
  // Before the key is added, binance wins although upbit comes first in `database`. The key then
  // puts okex ahead, and the full name in the last call leaves gate.io as the sole match.
  await openCoinMarketPage(navigation, 'COIN');
  dispatch(TYPE_KEY_INFO_LIST_UPDATE, {
    userId: '',
    keyInfos: [{ exchange: 'okex', key_id: 'k', alias: '', exchangeIndex: 1, isExpired: false }],
  });
  await openCoinMarketPage(navigation, 'COIN');
  await openCoinMarketPage(navigation, 'COIN', 'ETH');
  await openCoinMarketPage(navigation, 'COIN', undefined, undefined, 'Another coin');
  expect(opened).toMatchObject([
    { exchange: 'binance', quote: 'USDT' },
    { exchange: 'okex', quote: 'USDT' },
    { exchange: 'okex', quote: 'ETH' },
    { exchange: 'gate.io', quote: 'BTC', fullName: 'Another coin' },
  ]);
});

it('opens no page when no market lists the coin', async () => {
  // The search returns this market, but its base must equal COIN exactly, so it is dropped.
  database = [{ ...market('binance', 'USDT'), base: 'COINS' }];
  await openCoinMarketPage(navigation, 'COIN');
  expect(opened).toEqual([]);
});

it('shows a spinner during a slow search, and stops a search that gets no response', async () => {
  const { NativeUtils, RNProgressHud } = NativeModules;
  const showSpinner = vi.spyOn(RNProgressHud, 'show');
  const hideSpinner = vi.spyOn(RNProgressHud, 'dismiss');
  vi.useFakeTimers();
  // This search answers at once, which cancels the spinner's timer of 300 ms.
  await openCoinMarketPage(navigation, 'COIN');
  await vi.advanceTimersByTimeAsync(1000);
  expect(showSpinner).not.toHaveBeenCalled();

  // This promise never settles, so the spinner appears after 300 ms and the search fails after
  // 15,000 ms, within the 60,000 that pass below.
  vi.mocked(NativeUtils.searchMarket).mockReturnValue(new Promise(() => {}));
  // The rejection is handled before the clock moves, or it would count as unhandled when the
  // timeout strikes.
  const opening = openCoinMarketPage(navigation, 'COIN').catch(() => 'given up');
  await vi.advanceTimersByTimeAsync(1000);
  expect(showSpinner).toHaveBeenCalledOnce();
  expect(hideSpinner).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await opening).toBe('given up');
  expect(hideSpinner).toHaveBeenCalledOnce();
});
