/*
 * Checks what the app shows while its price stream or another service is down, and after it
 * returns. The tests steer a local server through `app.local`, which sets prices, cuts connections
 * and drops pairs, and then poll the page until its texts follow. `showPicks` brings the first
 * test to a known price, and `countSubscriptions` looks at the same app from the server's side.
 * The order within a test matters: a price must be on the screen before the cut, since it is the
 * one expected afterwards.
 */
import { expect, it } from 'vitest';
import { type Phone, useKestrelvane } from './kestrelvane';

const app = useKestrelvane();

/**
 * Takes the first match because Playwright rejects reading a locator that fits several elements.
 * The result is the text of the whole row, so callers look for the price inside it.
 */
const readBitcoinRow = ({ page }: Phone) =>
  page.getByRole('button').filter({ hasText: 'BTC/USDT' }).first().innerText();

/** Opens the list of favourites, and waits until it shows the price of Bitcoin. */
const showPicks = async (phone: Phone) => {
  await phone.page.getByRole('tab', { name: 'Picks' }).tap();
  // The price is fixed, so this succeeds only while the row shows 94,321.50. The first call relies
  // on the price set before it, the second on the value that the app kept.
  await expect.poll(() => readBitcoinRow(phone)).toContain('94,321.50');
};

/**
 * Returns one number per connection instead of a sum: [30] means a single connection with 30
 * entries, so a leftover second connection fails the comparison. A connection without the channel
 * counts as 0.
 */
async function countSubscriptions(): Promise<number[]> {
  const connections = (await app.local('GET', 'quotations')) as {
    channels: Record<string, unknown[]>;
  }[];
  return connections.map(({ channels }) => channels['tickers.price']?.length ?? 0);
}

it('shows the last prices after a restart without the service, and live prices once it is back', async () => {
  await app.local('POST', 'price', { base: 'BTC', price: 94_321.5 });
  const phone = await app.open({ account: 'demo@kestrelvane.example' });
  await showPicks(phone);
  await expect.poll(countSubscriptions).toEqual([30]);
  await phone.device((device) => device.toBackground());
  await phone.device((device) => device.toForeground());

  // The fault must exist before the sockets are cut. Otherwise the app could connect again between
  // the two calls and receive the price of 95,000.
  await app.local('POST', 'faults', { path: '/stream/v2', kind: 'cut' });
  await app.local('POST', 'sockets/cut', { path: '/stream/v2' });
  await app.local('POST', 'price', { base: 'BTC', price: 95_000 });
  await phone.restart();
  const { page } = phone;
  // A bot's profit must not be computed from an old price, so its details show none.
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await page.getByRole('button', { name: 'Details' }).first().tap();
  await page.getByText(/SOL\/USDT = --/).waitFor();
  await phone.device((device) => device.back());
  await page.getByRole('tab', { name: 'Watchlist' }).tap();
  // Expect the old price, which must come from the app's storage: the service has a new one by now.
  await showPicks(phone);
  // A locator searches anew at each use, so the same one can later prove that the notice has gone.
  const notice = page.getByText('Network error').filter({ visible: true });
  await notice.waitFor();

  await app.local('DELETE', 'faults');
  await expect.poll(() => readBitcoinRow(phone)).toContain('95,000.00');
  await notice.waitFor({ state: 'detached' });
  // Connecting again must neither double the subscriptions nor leave a second connection behind.
  expect(await countSubscriptions()).toEqual([30]);
  await phone.page.getByRole('tab', { name: 'Account' }).tap();
  // The connection itself stays open without subscriptions; a closed one would give an empty list.
  await expect.poll(countSubscriptions).toEqual([0]);
});

it('shows live prices even if the quotation worker fails to load at first', async () => {
  const phone = await app.open();
  // Let two requests for the worker's script fail: the first only preloads it, and the worker
  // itself makes the second.
  await phone.page.route(/quotationWorker/, (route) => route.abort(), { times: 2 });
  await phone.restart();
  await phone.page.getByRole('tab', { name: 'Picks' }).tap();
  await app.local('POST', 'price', { base: 'BTC', price: 96_000 });
  await expect.poll(() => readBitcoinRow(phone)).toContain('96,000.00');
});

it('marks price and balance as old in the forms for bots and for orders by hand while their services are down', async () => {
  await app.local('POST', 'price', { base: 'BTC', price: 94_000 });
  const { page, device } = await app.open({ account: 'demo@kestrelvane.example' });
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await page.getByText('94,000.0').filter({ visible: true }).first().waitFor();
  await page.getByRole('button', { name: /^Create bot/ }).tap();
  await page.getByRole('button', { name: /Grid Trading Bot/ }).tap();
  await page.getByText('5200 USDT').first().waitFor();
  await app.local('POST', 'faults', { path: '/stream/v2|/private/balance', kind: 'cut' });
  await app.local('POST', 'sockets/cut', { path: '/stream/v2' });
  await app.local('POST', 'price', { base: 'BTC', price: 110_000 });
  // Hidden elements count too, so the numbers include the notes in tabs that are not open. The
  // market is at 110,000 by now, hence a note with 94,000.0 proves that the form kept the earlier
  // price.
  const countNotes = () =>
    Promise.all([
      page.getByText('Current Price: 94,000.0 (Network error)').count(),
      page.getByText('Balance may be old').count(),
    ]);
  await expect.poll(countNotes).toEqual([1, 2]);
  for (let press = 0; press < 2; press += 1) await device((phone) => phone.back());
  await page.getByRole('tab', { name: 'Manual' }).tap();
  // The manual form adds the second price note, while the one in the hidden Bot tab still counts.
  await expect.poll(countNotes).toEqual([2, 2]);
  await app.local('DELETE', 'faults');
  // A hidden tab keeps its note until it is opened.
  await expect.poll(countNotes).toEqual([1, 0]);
  await page.getByRole('tab', { name: 'Bot' }).tap();
  await expect.poll(countNotes).toEqual([0, 0]);
});

it('marks the last price of a delisted pair, also after a restart, and computes no profit from it', async () => {
  await app.local('POST', 'price', { base: 'SOL', price: 140.5 });
  const phone = await app.open({ account: 'demo@kestrelvane.example' });
  const { page } = phone;
  const readRow = (pair: string) =>
    page.getByRole('button').filter({ hasText: pair }).first().innerText();
  await page.getByRole('tab', { name: 'Picks' }).tap();
  // The flag `s` lets the dots match the line breaks in the row's text. The row ends in a
  // percentage while the pair is quoted, and in "--" after it is dropped.
  await expect.poll(() => readRow('SOL/USDT')).toMatch(/140\.50.*%$/s);
  for (const exchange of ['kucoin', 'quilmo.v2']) {
    await app.local('POST', 'quotations/drop', { exchange, base: 'SOL', quote: 'USDT' });
  }
  await expect.poll(() => readRow('SOL/USDT')).toMatch(/140\.50.*--$/s);
  await phone.device((device) => device.toBackground());
  await phone.device((device) => device.toForeground());

  await phone.restart();
  await page.getByRole('tab', { name: 'Picks' }).tap();
  await expect.poll(() => readRow('SOL/USDT')).toMatch(/140\.50.*--$/s);
  // Another pair keeps its percentage and no network error appears, so a missing pair is not
  // mistaken for an outage.
  expect(await readRow('ETH/USDT')).toMatch(/%$/);
  expect(await page.getByText('Network error').filter({ visible: true }).count()).toBe(0);

  await page.getByRole('tab', { name: 'Trade' }).tap();
  // Climbs two levels from the label to the box that also holds the amount, whose text must end in
  // "--".
  const summary = page.getByText('Total profit').filter({ visible: true }).first().locator('../..');
  await expect.poll(() => summary.innerText()).toMatch(/--$/);
});
