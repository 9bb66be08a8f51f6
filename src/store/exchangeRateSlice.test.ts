/*
 * Tests how the rate of the chosen currency is restored, fetched and replaced. Each test starts
 * the app against a fake rate service and reads `exchangeRate` from the store's state. With
 * `pausedRates`, a test decides when and in which order the responses arrive, and `settle` lets
 * pending work finish in between.
 */
import { afterEach, beforeEach, expect, it } from 'vitest';
import { Constants } from '../device/Constants';
import { settle, startApp, stored } from '../start/__fixtures__/phone';
import { setExchangeRate } from './exchangeRateSlice';

const { isAndroid, locale } = Constants;

beforeEach(() => stored.clear());
// One test overwrites these fields of the shared `Constants` object, so they are put back for the
// next.
afterEach(() => Object.assign(Constants, { isAndroid, locale }));

const store = (currency: string, exchangeRate: number) =>
  stored.setItem('setting_exchange_rate', JSON.stringify({ currency, exchangeRate }));

/**
 * The first two entries must be skipped: null is no record and the second has no `base`, so EUR
 * gets 0.85 and not 2. The lower-case pair still matches JPY, and the price 0 of XXX is refused.
 */
const fiatMap = [
  null,
  { quote: 'EUR', price: 2 },
  { base: 'USD', quote: 'EUR', price: 0.85 },
  { base: 'usd', quote: 'jpy', price: 150 },
  { base: 'USD', quote: 'XXX', price: 0 },
];

/** Delays the responses to rate requests until the test calls the functions in `respond`. */
function pausedRates() {
  // Holds the requests in the order they were made: index 0 belongs to the start of the app, index
  // 1 to the choice made afterwards.
  const respond: (() => void)[] = [];
  const services = (path: string) =>
    path === '/fiatmap.json'
      ? new Promise((resolve) => respond.push(() => resolve(fiatMap)))
      : Promise.reject(new Error('not served'));
  return { respond, services };
}

it('shows the stored rate before the current one of the same currency', async () => {
  await store('EUR', 0.9);
  const { respond, services } = pausedRates();
  const getState = startApp(services);
  await settle();
  expect(getState().exchangeRate).toEqual({ currency: 'EUR', exchangeRate: 0.9 });
  respond[0]?.();
  await settle();
  expect(getState().exchangeRate).toEqual({ currency: 'EUR', exchangeRate: 0.85 });
});

it('keeps the newest choice, whichever response comes last', async () => {
  await store('EUR', 0.9);
  const { respond, services } = pausedRates();
  const getState = startApp(services);
  await settle();
  const choice = setExchangeRate('JPY');
  await settle();
  respond[1]?.();
  await choice;
  // The start's response for EUR arrives last and must not replace JPY.
  respond[0]?.();
  await settle();
  expect(getState().exchangeRate).toEqual({ currency: 'JPY', exchangeRate: 150 });
});

it('still gets the current rate at the start when the user chooses a currency without a rate', async () => {
  await store('EUR', 0.9);
  const { respond, services } = pausedRates();
  const getState = startApp(services);
  await settle();
  const choice = setExchangeRate('GBP');
  await settle();
  // Without a rate for GBP, `changeRate` stops before it calls `isNewest`, so the start's request
  // for EUR still counts.
  respond[1]?.();
  expect(await choice).toBeNull();
  respond[0]?.();
  await settle();
  expect(getState().exchangeRate).toEqual({ currency: 'EUR', exchangeRate: 0.85 });
});

it('does not let the restore undo a choice made before storage was read', async () => {
  await store('EUR', 0.9);
  const getState = startApp(() => fiatMap);
  // There is no `settle` before this choice, so the stored EUR rate hasn't been restored yet.
  await setExchangeRate('JPY');
  await settle();
  expect(getState().exchangeRate.currency).toBe('JPY');
});

it.each(['GBP', 'XXX'])('leaves the currency when %s has no usable rate', async (currency) => {
  const getState = startApp(() => fiatMap);
  await settle();
  expect(await setExchangeRate(currency)).toBeNull();
  expect(getState().exchangeRate.currency).toBe('USD');
});

it.each([
  ['dollars on Android', true, 'USD'],
  ['that of the language on iOS', false, 'JPY'],
])('begins with %s', async (_, isAndroid, currency) => {
  Object.assign(Constants, { isAndroid, locale: 'ja' });
  const getState = startApp(() => fiatMap);
  await settle();
  expect(getState().exchangeRate.currency).toBe(currency);
});
