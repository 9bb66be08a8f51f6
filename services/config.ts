/*
 * Serves the app's open configuration: currency rates, advertising settings, the start page
 * versions and drawn advertising pictures.
 */
import { plain } from './core/reply';
import type { Services } from './core/services';
import { drawnPicture } from './pictures/icons';

/** The value of one dollar in each currency. */
const fiatRates = {
  BGN: 1.664,
  HRK: 6.41,
  PKR: 280.2,
  EUR: 0.851,
  GBP: 0.741,
  JPY: 156.2,
  CNY: 7.01,
  TWD: 31.4,
  KRW: 1447,
  HKD: 7.78,
  SGD: 1.286,
  AUD: 1.492,
  NZD: 1.717,
  CAD: 1.369,
  CHF: 0.789,
  SEK: 9.18,
  NOK: 10.03,
  DKK: 6.35,
  PLN: 3.58,
  CZK: 20.6,
  HUF: 329,
  RON: 4.33,
  RUB: 79.2,
  UAH: 42.3,
  TRY: 42.9,
  ILS: 3.19,
  AED: 3.673,
  SAR: 3.751,
  INR: 89.9,
  IDR: 16780,
  MYR: 4.06,
  THB: 31.5,
  VND: 26290,
  PHP: 58.7,
  BRL: 5.57,
  MXN: 17.96,
  ARS: 1452,
  CLP: 905,
  COP: 3740,
  ZAR: 16.66,
  NGN: 1447,
} as const;

/** For each app package, the highest build that shows trading on its start page. */
const mainTabVersion = { 'com.kestrelvane.app': 1_000_000 };

export function config({ router, state }: Services): void {
  // Turns each entry of the table into a row, for example EUR into `{ base: 'USD', quote: 'EUR',
  // price: 0.851 }`.
  router.get('configHost', '/fiatmap.json', { access: 'open' }, () =>
    plain(Object.entries(fiatRates).map(([quote, price]) => ({ base: 'USD', quote, price }))),
  );
  // Reads the state at each request, so a replaced `adConfig` shows up at once, unlike the
  // constants around it.
  router.get('configHost', '/kv/ad_config.json', { access: 'open' }, () => plain(state.adConfig));
  router.get('configHost', '/kv/main_tab_version.json', { access: 'open' }, () =>
    plain(mainTabVersion),
  );
  // The name in the path alone decides the picture, so this route opts out of the common
  // parameters.
  router.get(
    'configHost',
    '/kv/ad_image/:name',
    { access: 'open', commonParameters: false },
    (call) => drawnPicture(call.parameter('name')),
  );
}
