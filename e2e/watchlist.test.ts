import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useKestrelvane } from './kestrelvane';
import { drag } from './touch';

const kestrelvane = useKestrelvane();

const DEMO = 'demo@kestrelvane.example';

const openTab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).tap();

/** Waits for a busy machine, too. */
const eventually = <T>(read: () => Promise<T>) => expect.poll(read);

/** The rows of the shown list from its top, each as one text. */
const rowsOf = async (page: Page) => {
  const rows = page.getByRole('button').filter({ hasText: /\d\.\d/, visible: true });
  return (await rows.allInnerTexts()).map((text) => text.replace(/\s+/g, ' '));
};

const firstRow = (page: Page) => eventually(async () => (await rowsOf(page))[0] ?? '');

/** The scrolled part of the shown list. */
const listOf = (page: Page) =>
  page.evaluateHandle(() => {
    const middle = document.elementFromPoint(innerWidth / 2, innerHeight / 2);
    let element = middle;
    while (element && !/auto|scroll/.test(getComputedStyle(element).overflowY)) {
      element = element.parentElement;
    }
    return element as HTMLElement;
  });

const heightOf = async (page: Page) => (await listOf(page)).evaluate((list) => list.scrollHeight);

const toEnd = async (page: Page) =>
  (await listOf(page)).evaluate((list) => {
    list.scrollTop = list.scrollHeight;
  });

const pullDown = async (page: Page) => {
  await (await listOf(page)).evaluate((list) => {
    list.scrollTop = 0;
  });
  await drag(page, { x: 200, y: 300 }, { x: 200, y: 600 });
};

it('lists 30 coins, 30 more at the end, and the first ones again after a pull', async () => {
  const { page } = await kestrelvane.open();
  await page.getByText('Bitcoin', { exact: true }).waitFor();
  const row = 65;
  const first = await heightOf(page);
  await toEnd(page);
  await eventually(() => heightOf(page)).toBe(first + 30 * row);
  await toEnd(page);
  await eventually(() => heightOf(page)).toBe(first + 60 * row);
  await pullDown(page);
  await eventually(() => heightOf(page)).toBe(first);
});

it('ranks coins by each figure, and numbers those of volume and turnover', async () => {
  const { page } = await kestrelvane.open();
  await kestrelvane.local('POST', 'price', { base: 'REQ', price: 1000 });
  await openTab(page, 'Top gainers');
  await firstRow(page).toMatch(/^REQ Request .*\+\d+\.\d\d% 1,000/);
  await kestrelvane.local('POST', 'price', { base: 'CTSI', price: 0.0000001 });
  await openTab(page, 'Top losers');
  await firstRow(page).toMatch(/^CTSI Cartesi .*-99\.99%/);
  await openTab(page, 'Top volume');
  await page.getByText('Volume/Price').waitFor();
  await firstRow(page).toMatch(/^1 BTC/);
});

it('shows the last list at once after a restart, and a new one when the service is back', async () => {
  const phone = await kestrelvane.open();
  await phone.page.getByText('Bitcoin', { exact: true }).waitFor();
  await kestrelvane.local('POST', 'faults', { path: '/coincap/', kind: 'error' });
  await phone.restart();
  await phone.page.getByText('Bitcoin', { exact: true }).waitFor();
  await kestrelvane.local('POST', 'price', { base: 'BTC', price: 123_456 });
  await kestrelvane.local('DELETE', 'faults');
  await phone.page.getByText('123,456.00').waitFor();
});

it('keeps turning while the first list is awaited', async () => {
  await kestrelvane.local('POST', 'faults', { path: '/coincap/', kind: 'refuse', value: -1 });
  const { page } = await kestrelvane.open();
  const wheel = page.getByRole('progressbar', { name: 'Refreshing' });
  await wheel.waitFor();
  // The second refusal comes a second after the first, which has had its effect by then.
  for (const _refusal of [1, 2]) await page.waitForResponse(/query_coin_market_cap_list/);
  expect(await wheel.isVisible()).toBe(true);
  await kestrelvane.local('DELETE', 'faults');
  await page.getByText('Bitcoin', { exact: true }).waitFor();
  await wheel.waitFor({ state: 'detached' });
});

it('sorts the favourites by what is tapped, and anew as prices move', async () => {
  const phone = await kestrelvane.open({ account: DEMO });
  const { page } = phone;
  await openTab(page, 'Picks');
  await firstRow(page).toMatch(/^BTC\/USDT/);
  await kestrelvane.local('POST', 'price', { base: 'SHIB', price: 200_000 });
  await firstRow(page).toMatch(/^SHIB\/USDT Binance 200,000\.00 200,000\.00 USDT \+/);

  const sortBy = (name: string) => page.getByRole('radio', { name, exact: true }).tap();
  await sortBy('Price(USD)');
  await firstRow(page).toMatch(/^PEPE\/USDT/);
  await sortBy('Coin');
  await firstRow(page).toMatch(/^AAVE\/USDT Kucoin/);
  await sortBy('Coin');
  await firstRow(page).toMatch(/^XRP\/USDT OKEx/);
  await sortBy('Exchange');
  await firstRow(page).toMatch(/^AVAX\/USDT Binance/);
  await phone.restart();
  await firstRow(page).toMatch(/^AVAX\/USDT Binance/);

  const balance = await page.getByText('Total balance USD').boundingBox();
  await page.touchscreen.tap(195, balance?.y ?? 0);
  await page.getByRole('tab', { name: 'Portfolio', selected: true }).waitFor();
});

it("tells today's profit as soon as the portfolio has been looked at", async () => {
  const { page } = await kestrelvane.open({ account: DEMO });
  await openTab(page, 'Picks');
  await page.getByText('Total balance USD').tap();
  await page.getByRole('tab', { name: 'Portfolio', selected: true }).waitFor();
  await openTab(page, 'Watchlist');
  const profit = page.getByText("Today's profit").first().locator('xpath=../../..');
  await eventually(() => profit.innerText()).toMatch(/\d\s+[+-]?\d+\.\d\d%/);
});

it('draws new prices only of the rows that are seen, and of the others once they come into view', async () => {
  const { page } = await kestrelvane.open({ account: DEMO });
  await openTab(page, 'Picks');
  await page.getByRole('radio', { name: 'Coin', exact: true }).tap();
  await firstRow(page).toMatch(/^AAVE.* [+-]/);
  const pairs = page.getByRole('button').filter({ hasText: '/USDT' });
  const [base = ''] = (await pairs.last().innerText()).split('/');
  const drawnAhead = pairs.filter({ hasText: base }).last();
  // The later one in the list changes first, so it has come when the other one has.
  await kestrelvane.local('POST', 'price', { base, price: 777 });
  await kestrelvane.local('POST', 'price', { base: 'AAVE', price: 555 });
  await firstRow(page).toMatch(/555\.00/);
  expect(await drawnAhead.textContent()).not.toContain('777.00');
  await drawnAhead.scrollIntoViewIfNeeded();
  await eventually(() => drawnAhead.textContent()).toContain('777.00');
});

it('leaves the rows where they are while a finger is on them, whatever the prices do', async () => {
  const { page } = await kestrelvane.open({ account: DEMO });
  await openTab(page, 'Picks');
  await firstRow(page).toMatch(/^BTC/);
  await drag(page, { x: 200, y: 500 }, { x: 200, y: 480 }, async () => {
    await kestrelvane.local('POST', 'price', { base: 'ETH', price: 200_000 });
    await page.getByText('200,000.00', { exact: true }).first().waitFor();
    await firstRow(page).toMatch(/^BTC/);
  });
  await firstRow(page).toMatch(/^ETH/);
});

it('leads the keyboard from the last row to the main tabs, not into the page beside', async () => {
  const { page } = await kestrelvane.open();
  await openTab(page, 'Picks');
  await firstRow(page).toMatch(/^BTC/);
  await page.getByRole('button').filter({ hasText: '/USDT' }).last().focus();
  await page.keyboard.press('Tab');
  await page.getByRole('tab', { name: 'Watchlist' }).and(page.locator(':focus')).waitFor();
});

it('takes over what was chosen on another device when the list is pulled', async () => {
  const { page } = await kestrelvane.open({ account: DEMO });
  await openTab(page, 'Picks');
  await firstRow(page).toMatch(/^BTC/);
  const pairs = [
    { exchange: 'okex', base: 'XRP', quote: 'USDT' },
    { exchange: 'kucoin', base: 'SOL', quote: 'USDT' },
  ];
  await kestrelvane.local('POST', 'favourites', { account: DEMO, pairs });
  await pullDown(page);
  await eventually(async () => (await rowsOf(page)).length).toBe(2);
  await firstRow(page).toMatch(/^SOL/);
});

it('puts the warning of an expired key in the place of a closed promotion, for good', async () => {
  const phone = await kestrelvane.open({ account: 'expired@kestrelvane.example' });
  const { page } = phone;
  const warning = page.getByText('Your Indodax API Key has expired. Tap to update it.');
  const promotion = page.getByRole('button', { name: /grid bot/ });
  await promotion.waitFor();
  expect(await warning.count()).toBe(0);
  await page.getByRole('button', { name: 'Close' }).tap();
  await warning.waitFor();
  await phone.restart();
  await warning.waitFor();
  expect(await promotion.count()).toBe(0);
});

it('opens the coin screen on a market that suits the user, from a row or a link', async () => {
  const phone = await kestrelvane.open();
  const opened = () =>
    phone.device(({ reports }) => reports.events.map(({ parameters }) => parameters.screen_name));
  await phone.page.getByText('Bitcoin', { exact: true }).tap();
  await eventually(opened).toContain('CoinMarket');
  await phone.device((device) => device.back());
  await phone.page.getByText('Bitcoin', { exact: true }).waitFor();
  await phone.device((device) =>
    device.openLink('https://www.kestrelvane.example/CoinMarket?base=ETH&exchange=kucoin'),
  );
  await eventually(async () => (await opened()).at(-1)).toBe('CoinMarket');
});

it('moves the alerts of the former push service to the account, that of a guest after the sign-in', async () => {
  const alarm = { market: 'kucoin', quote: 'USDT', price: '9', alarmway: 1 };
  await kestrelvane.local('POST', 'legacy_alarms', [
    { ...alarm, base: 'BTC', price: '0' },
    { ...alarm, base: 'ETH' },
  ]);
  const waitForMove = (page: Page) =>
    page.waitForResponse((answer) =>
      Boolean(answer.request().postData()?.includes('"base":"ETH"')),
    );
  const guest = await kestrelvane.open();
  await guest.page.getByText('Notification about Price Alert').waitFor();
  await guest.restart();
  await guest.page.getByText('Bitcoin', { exact: true }).waitFor();
  expect(await guest.page.getByText('Notification about Price Alert').count()).toBe(0);
  const movedForGuest = waitForMove(guest.page);
  await guest.page.evaluate(() => {
    void window.kestrelvaneDevice.startSession('more@kestrelvane.example');
  });
  await movedForGuest;

  await kestrelvane.local('POST', 'faults', { path: '/legacy-push/', kind: 'refuse', value: -1 });
  const phone = await kestrelvane.open({ account: DEMO });
  await openTab(phone.page, 'Picks');
  await firstRow(phone.page).toMatch(/^BTC/);
  await kestrelvane.local('DELETE', 'faults');
  const moved = waitForMove(phone.page);
  await phone.restart();
  await moved;
  await firstRow(phone.page).toMatch(/^BTC/);
  await pullDown(phone.page);
  await phone.page.getByRole('button', { name: /^ETH.*Kucoin.*Alert/ }).waitFor();
});

it('invites to add coins where there is no favourite, and to sign in for alerts', async () => {
  const { page } = await kestrelvane.open({ account: 'more@kestrelvane.example' });
  await openTab(page, 'Picks');
  await page.getByRole('button', { name: 'Add coins' }).waitFor();

  const guest = await kestrelvane.open();
  await guest.page.getByRole('button', { name: 'My Alerts' }).tap();
  await guest.page.getByText('Please sign in to set price alerts').waitFor();
  await guest.page.getByRole('button', { name: 'Sign in' }).tap();
  await guest.page.getByRole('heading', { name: 'Sign in' }).waitFor();
});
