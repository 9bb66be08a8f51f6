/*
 * Checks which addresses the icons are loaded from and that failed ones are requested again. The
 * modules are imported inside the tests, so that the first test can set `kestrelvaneHost` before
 * they load.
 */
import { fireEvent, render, waitFor } from '@testing-library/react';
import { expect, it } from 'vitest';
import { PRODUCTION_HOSTS } from '../../../src/device/hostTable';

it("loads icons from the operator's service for the user's language", async () => {
  const iconHost = { en: 'https://icons.test', ja: 'https://icons-ja.test' };
  globalThis.kestrelvaneHost = {
    app_lang: 'ja',
    hostConfig: JSON.stringify({ version: PRODUCTION_HOSTS.version, iconHost }),
  };
  const { DataProviderConfigure } = await import('../../../src/start/hostServices');
  const { CoinIcon, MarketIcon } = await import('./icons');
  DataProviderConfigure();
  const { container } = render(
    <>
      <CoinIcon coin={{ name: 'BTC.SWAP' }} />
      <MarketIcon name="quilmo.v2" />
    </>,
  );
  // "ja" selects the second host; the coin loses its ".SWAP", and the dot in the exchange's name
  // becomes "_".
  expect(Array.from(container.querySelectorAll('img'), ({ src }) => src)).toEqual([
    'https://icons-ja.test/coin/btc_3x.png',
    'https://icons-ja.test/exchange/quilmo_v2_3x.png',
  ]);
});

it('loads an icon again that still fails just after the browser has come online', async () => {
  const { CoinIcon } = await import('./icons');
  const { container } = render(<CoinIcon coin={{ name: 'TRX' }} />);
  const picture = () => container.querySelector('img');
  // This single event must lead to several retries: the icon fails again after the first one, so
  // only a later one can replace the letter by the picture.
  fireEvent(window, new Event('online'));
  for (let attempt = 0; attempt < 2; attempt += 1) {
    fireEvent.error(picture() ?? container);
    expect(container.textContent).toBe('T');
    await waitFor(() => expect(picture()).toBeTruthy());
  }
});
