/*
 * Drives the watchlist by touch and compares the rows on screen with prices, faults and favourites
 * that the tests set through `kestrelvane.local()`. Each test opens its own phone; `restart()`
 * starts the app again while the same `page` object stays in use. Changes reach the list with a
 * delay, so expectations on rows poll. To show that something does not happen, the tests first
 * wait for a sign that the app has got far enough, and only then check once.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useKestrelvane } from './kestrelvane';
import { drag, findTouchPoint, sendTouches, tapTwice } from './touch';

const kestrelvane = useKestrelvane();

const DEMO = 'demo@kestrelvane.example';

const openTab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true }).tap();

/** Reads the texts of the rows in the visible list, from top to bottom. */
const readRows = async (page: Page) => {
  // A row is recognised by a decimal number such as "1.25", which leaves out buttons like "Add
  // coins". The `visible` filter drops the rows of tabs that are not shown.
  const rows = page.getByRole('button').filter({ hasText: /\d\.\d/, visible: true });
  // The cells of a row are separated by line breaks or tabs in `innerText`. Turning each run of
  // white space into one space lets patterns such as /^AAVE\/USDT Kucoin/ match.
  return (await rows.allInnerTexts()).map((text) => text.replace(/\s+/g, ' '));
};

/** The first row with this text in the visible list. */
const rowOf = (page: Page, text: string) =>
  page.getByRole('button').filter({ hasText: text }).first();

/**
 * Returns the poll without a matcher; the caller adds one and awaits it. An empty list reads as an
 * empty text, so `toMatch` still gets a string and the poll goes on.
 */
const expectFirstRow = (page: Page) => expect.poll(async () => (await readRows(page))[0] ?? '');

/** Returns the scrolling element of the visible list. */
const findScrolledList = (page: Page) =>
  page.evaluateHandle(() => {
    // Starts from whatever lies in the middle of the screen, since lists of other tabs can be in
    // the document too, and climbs to the nearest ancestor that scrolls vertically.
    const middle = document.elementFromPoint(innerWidth / 2, innerHeight / 2);
    let element = middle;
    while (element && !/auto|scroll/.test(getComputedStyle(element).overflowY)) {
      element = element.parentElement;
    }
    return element as HTMLElement;
  });

const readListHeight = async (page: Page) =>
  (await findScrolledList(page)).evaluate((list) => list.scrollHeight);

const scrollToEnd = async (page: Page) =>
  (await findScrolledList(page)).evaluate((list) => {
    // The browser limits `scrollTop` to the largest possible offset, so the full height is enough
    // to reach the end.
    list.scrollTop = list.scrollHeight;
  });

/**
 * The list must be at its top before the drag of 300 pixels downwards, or the finger would only
 * scroll it back.
 */
const pullDown = async (page: Page) => {
  await (await findScrolledList(page)).evaluate((list) => {
    list.scrollTop = 0;
  });
  await drag(page, { x: 200, y: 300 }, { x: 200, y: 600 });
};

it('loads 30 coins at a time, and only the first 30 after a pull-to-refresh', async () => {
  const { page } = await kestrelvane.open();
  await page.getByText('Bitcoin', { exact: true }).waitFor();
  // The height of a row in pixels. Only growth is compared, so whatever else adds to the first
  // height doesn't matter: 30 more rows add 1,950 pixels, 60 add 3,900.
  const row = 65;
  const first = await readListHeight(page);
  await scrollToEnd(page);
  await expect.poll(() => readListHeight(page)).toBe(first + 30 * row);
  await scrollToEnd(page);
  await expect.poll(() => readListHeight(page)).toBe(first + 60 * row);
  await pullDown(page);
  await expect.poll(() => readListHeight(page)).toBe(first);
});

it('ranks coins by gain, loss and volume', async () => {
  const { page } = await kestrelvane.open();
  await kestrelvane.local('POST', 'price', { base: 'REQ', price: 1000 });
  await openTab(page, 'Top gainers');
  await expectFirstRow(page).toMatch(/^REQ Request .*\+\d+\.\d\d% 1,000/);
  // Close to zero but not zero, so the loss is shown as -99.99%.
  await kestrelvane.local('POST', 'price', { base: 'CTSI', price: 0.0000001 });
  await openTab(page, 'Top losers');
  await expectFirstRow(page).toMatch(/^CTSI Cartesi .*-99\.99%/);
  await openTab(page, 'Top volume');
  await page.getByText('Volume/Price').waitFor();
  await expectFirstRow(page).toMatch(/^1 BTC/);
});

it('shows the saved list after a restart, and a new one once the service is back', async () => {
  const phone = await kestrelvane.open();
  await phone.page.getByText('Bitcoin', { exact: true }).waitFor();
  // With the list's service failing, the Bitcoin row after the restart has to come from what the
  // app has saved.
  await kestrelvane.local('POST', 'faults', { path: '/coincap/', kind: 'error' });
  await phone.restart();
  await phone.page.getByText('Bitcoin', { exact: true }).waitFor();
  // The price changes while the fault still holds, so the first list that gets through already
  // contains 123,456.
  await kestrelvane.local('POST', 'price', { base: 'BTC', price: 123_456 });
  await kestrelvane.local('DELETE', 'faults');
  await phone.page.getByText('123,456.00').waitFor();
});

it('shows a spinner until the first list has loaded', async () => {
  // The fault must be in place before the app opens, or the first list could arrive before the
  // spinner is seen.
  await kestrelvane.local('POST', 'faults', { path: '/coincap/', kind: 'refuse', value: -1 });
  const { page } = await kestrelvane.open();
  const spinner = page.getByRole('progressbar', { name: 'Refreshing' });
  await spinner.waitFor();
  // Wait for two rejected requests: after the second, the app has surely handled the first.
  for (const _rejection of [1, 2]) await page.waitForResponse(/query_coin_market_cap_list/);
  expect(await spinner.isVisible()).toBe(true);
  await kestrelvane.local('DELETE', 'faults');
  await page.getByText('Bitcoin', { exact: true }).waitFor();
  await spinner.waitFor({ state: 'detached' });
});

it('sorts the favourites by the tapped column, and again when prices change', async () => {
  const phone = await kestrelvane.open({ account: DEMO });
  const { page } = phone;
  await openTab(page, 'Picks');
  await expectFirstRow(page).toMatch(/^BTC\/USDT/);
  // At 200,000, SHIB overtakes BTC without a tap, which shows that the order follows the incoming
  // prices.
  await kestrelvane.local('POST', 'price', { base: 'SHIB', price: 200_000 });
  await expectFirstRow(page).toMatch(/^SHIB\/USDT Binance 200,000\.00 200,000\.00 USDT \+/);

  const sortBy = (name: string) => page.getByRole('radio', { name, exact: true }).tap();
  await sortBy('Price(USD)');
  await expectFirstRow(page).toMatch(/^PEPE\/USDT/);
  await sortBy('Coin');
  await expectFirstRow(page).toMatch(/^AAVE\/USDT Kucoin/);
  // A second tap on the same column reverses the order: AAVE was first, now XRP is.
  await sortBy('Coin');
  await expectFirstRow(page).toMatch(/^XRP\/USDT OKEx/);
  await sortBy('Exchange');
  await expectFirstRow(page).toMatch(/^AVAX\/USDT Binance/);
  // The chosen column has to survive the restart, as nothing is tapped before the next
  // expectation.
  await phone.restart();
  await expectFirstRow(page).toMatch(/^AVAX\/USDT Binance/);

  const balance = await page.getByText('Total balance USD').boundingBox();
  // Taps at the height of the label but at a fixed x, so the bar must react beside its text as
  // well. If the label has no box, the tap goes to the top edge and the wait for the Portfolio tab
  // fails.
  await page.touchscreen.tap(195, balance?.y ?? 0);
  await page.getByRole('tab', { name: 'Portfolio', selected: true }).waitFor();
});

it('shows and shares the change of the balance once the portfolio has been opened', async () => {
  const { page } = await kestrelvane.open({ account: DEMO });
  const share = page.getByRole('button', { name: 'Share' });
  await openTab(page, 'Picks');
  await page.getByText('Total balance USD').waitFor();
  // Checked only after the balance is on screen; on a page that is still empty, the count would be
  // 0 anyway.
  expect(await share.count()).toBe(0);
  await page.getByText('Total balance USD').tap();
  await page.getByRole('tab', { name: 'Portfolio', selected: true }).waitFor();
  await openTab(page, 'Watchlist');
  // Climbs three levels from the label to the element that also holds the figures, which the next
  // line matches, for example "12.30 +1.25%".
  const change = page.getByText('Balance change').first().locator('xpath=../../..');
  await expect.poll(() => change.innerText()).toMatch(/\d\s+[+-]?\d+\.\d\d%/);
  expect(await share.count()).toBe(1);
});

it('updates prices only in visible rows, and in the others once they scroll into view', async () => {
  const { page } = await kestrelvane.open({ account: DEMO });
  await openTab(page, 'Picks');
  // Sorted by name, the rows keep their places when prices change. In an order by price, 777 could
  // move the hidden row into view.
  await page.getByRole('radio', { name: 'Coin', exact: true }).tap();
  await expectFirstRow(page).toMatch(/^AAVE.* [+-]/);
  const pairs = page.getByRole('button').filter({ hasText: '/USDT' });
  // The text "XRP/USDT Binance" gives the base "XRP", for which the price is then set.
  const [base = ''] = (await pairs.last().innerText()).split('/');
  const rowBelowView = pairs.filter({ hasText: base }).last();
  // Change the price of the hidden row first: it has then arrived when the visible row changes.
  await kestrelvane.local('POST', 'price', { base, price: 777 });
  await kestrelvane.local('POST', 'price', { base: 'AAVE', price: 555 });
  await expectFirstRow(page).toMatch(/555\.00/);
  expect(await rowBelowView.textContent()).not.toContain('777.00');
  await rowBelowView.scrollIntoViewIfNeeded();
  await expect.poll(() => rowBelowView.textContent()).toContain('777.00');
});

it('does not reorder the rows while a finger touches the list', async () => {
  const { page } = await kestrelvane.open({ account: DEMO });
  await openTab(page, 'Picks');
  await expectFirstRow(page).toMatch(/^BTC/);
  // Wait until the tabs have stopped sliding, or the finger would touch the last one.
  await findTouchPoint(rowOf(page, 'ETH/USDT'));
  await drag(page, { x: 200, y: 500 }, { x: 200, y: 480 }, async () => {
    await kestrelvane.local('POST', 'price', { base: 'ETH', price: 200_000 });
    // BTC in first place proves something only once the new price of ETH is on screen; before
    // that, there is no reason to reorder.
    await page.getByText('200,000.00', { exact: true }).first().waitFor();
    await expectFirstRow(page).toMatch(/^BTC/);
  });
  // The reordering is put off, not dropped: after the finger has lifted, ETH moves to the top.
  await expectFirstRow(page).toMatch(/^ETH/);
});

it('opens no coin of the next tab by a touch that began on the last one', async () => {
  const { page } = await kestrelvane.open({ account: DEMO });
  await openTab(page, 'Picks');
  // Loads the rows of Picks before going back, so that they are there to be hit as soon as the tab
  // slides in.
  await rowOf(page, 'ETH/USDT').waitFor();
  await openTab(page, 'CoinCap');
  await findTouchPoint(rowOf(page, 'Bitcoin'));
  const picks = await findTouchPoint(page.getByRole('tab', { name: 'Picks', exact: true }));
  const browser = await page.context().newCDPSession(page);
  // Each inner list holds the fingers on the screen at one moment: one on the Picks tab, none,
  // then one in the middle of the list. This last finger stays down until the empty list further
  // below lifts it.
  await sendTouches(browser, [[picks], [], [{ x: 200, y: 500 }]]);
  // Lift the finger once the next tab has stopped sliding.
  await expect.poll(async () => (await rowOf(page, 'ETH/USDT').boundingBox())?.x).toBe(0);
  await sendTouches(browser, [[]]);
  // There is no event to wait for when nothing should open, so a coin screen opened by mistake
  // gets half a second to show its heading.
  await page.waitForTimeout(500);
  expect(await page.getByRole('heading').count()).toBe(0);
  // The next tap must work again.
  await rowOf(page, 'ETH/USDT').tap();
  await page.getByRole('heading', { name: /^ETH\/USDT/ }).waitFor();
});

it('moves the keyboard focus from the last row to the main tabs, not into a hidden page', async () => {
  const { page } = await kestrelvane.open();
  await openTab(page, 'Picks');
  await expectFirstRow(page).toMatch(/^BTC/);
  await page.getByRole('button').filter({ hasText: '/USDT' }).last().focus();
  await page.keyboard.press('Tab');
  // Both conditions must hold for one element: the Watchlist tab exists all the time, but matches
  // only while it has the focus.
  await page.getByRole('tab', { name: 'Watchlist' }).and(page.locator(':focus')).waitFor();
});

it('loads the favourites of another device after a pull-to-refresh', async () => {
  const { page } = await kestrelvane.open({ account: DEMO });
  await openTab(page, 'Picks');
  await expectFirstRow(page).toMatch(/^BTC/);
  // Wait until the tabs have stopped sliding, or the finger would pull the last one.
  await findTouchPoint(rowOf(page, 'ETH/USDT'));
  const pairs = [
    { exchange: 'okex', base: 'XRP', quote: 'USDT' },
    { exchange: 'kucoin', base: 'SOL', quote: 'USDT' },
  ];
  // Set after the old favourites are on screen, so the two new pairs have to come from the
  // refresh. SOL is sent second but expected first, so the list is sorted as well.
  await kestrelvane.local('POST', 'favourites', { account: DEMO, pairs });
  await pullDown(page);
  await expect.poll(async () => (await readRows(page)).length).toBe(2);
  await expectFirstRow(page).toMatch(/^SOL/);
});

/** Whether a tap on the promotion at the moment it appears would open it. Runs in the page. */
const wouldOpenPromotion = () =>
  new Promise<boolean>((resolve) => {
    const findPromotion = (_: unknown, observer: MutationObserver) => {
      const buttons = [...document.querySelectorAll('[role="button"]')];
      const promotion = buttons.find(({ textContent }) => /grid bot/.test(textContent));
      if (!promotion) return;
      // Stops at the first appearance, so that later changes of the page can't affect the answer.
      observer.disconnect();
      const { left, top, width, height } = promotion.getBoundingClientRect();
      // Asks which element a tap on the centre would hit. The observer's callback runs right after
      // the change to the document, before the browser paints it, so this is the earliest moment
      // at which a tap could land.
      resolve(promotion.contains(document.elementFromPoint(left + width / 2, top + height / 2)));
    };
    // Observes `document`, because the body may not exist yet this early in loading.
    new MutationObserver(findPromotion).observe(document, { childList: true, subtree: true });
  });

it('ignores taps on tabs that a promotion moves when it appears and when it is closed', async () => {
  const { page } = await kestrelvane.open();
  // Returns as soon as the new document begins to load, which lets the observer start before the
  // promotion appears.
  await page.reload({ waitUntil: 'commit' });
  expect(await page.evaluate(wouldOpenPromotion)).toBe(false);
  // Closing the promotion moves the tabs under the finger; the second tap must not switch to
  // another one, so CoinCap stays selected.
  await tapTwice(page.getByRole('button', { name: 'Close' }));
  expect(await page.getByRole('tab', { name: 'CoinCap', selected: true }).count()).toBe(1);
});

it('warns of an expired key once the promotion is closed, also after a restart', async () => {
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
  // Checked after the warning is back, when the restarted app has had its chance to show the
  // promotion again.
  expect(await promotion.count()).toBe(0);
});

it('opens the coin screen from a row and from a link', async () => {
  const phone = await kestrelvane.open();
  const readOpenedScreens = () =>
    phone.device(({ reports }) => reports.events.map(({ parameters }) => parameters.screen_name));
  await phone.page.getByText('Bitcoin', { exact: true }).tap();
  await expect.poll(readOpenedScreens).toContain('CoinMarket');
  await phone.device((device) => device.back());
  await phone.page.getByText('Bitcoin', { exact: true }).waitFor();
  await phone.device((device) =>
    device.openLink('https://www.kestrelvane.example/CoinMarket?base=ETH&exchange=kucoin'),
  );
  // Looks at the latest report, because the list still holds the "CoinMarket" of the first opening
  // and `toContain` would pass at once.
  await expect.poll(async () => (await readOpenedScreens()).at(-1)).toBe('CoinMarket');
});

it('moves alerts of the former push service to the account, those of a guest after the sign-in', async () => {
  const alarm = { market: 'kucoin', quote: 'USDT', price: '9', alarmway: 1 };
  await kestrelvane.local('POST', 'legacy_alarms', [
    { ...alarm, base: 'BTC', price: '0' },
    { ...alarm, base: 'ETH' },
  ]);
  // Resolves with the answer to a request whose body names ETH. It must be called before the
  // action that causes the request, and awaited afterwards, or a quick answer would be missed.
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

  // The former push service refuses during this phone's first start, so the alerts have to be
  // moved at a later one, after the fault is gone.
  await kestrelvane.local('POST', 'faults', { path: '/legacy-push/', kind: 'refuse', value: -1 });
  const phone = await kestrelvane.open({ account: DEMO });
  await openTab(phone.page, 'Picks');
  await expectFirstRow(phone.page).toMatch(/^BTC/);
  await kestrelvane.local('DELETE', 'faults');
  const moved = waitForMove(phone.page);
  await phone.restart();
  await moved;
  await expectFirstRow(phone.page).toMatch(/^BTC/);
  await pullDown(phone.page);
  await phone.page.getByRole('button', { name: /^ETH.*Kucoin.*Alert/ }).waitFor();
});

it('offers to add coins if there are no favourites, and to sign in for alerts', async () => {
  const { page } = await kestrelvane.open({ account: 'more@kestrelvane.example' });
  await openTab(page, 'Picks');
  await page.getByRole('button', { name: 'Add coins' }).waitFor();

  const guest = await kestrelvane.open();
  await guest.page.getByRole('button', { name: 'My Alerts' }).tap();
  await guest.page.getByText('Please sign in to set price alerts').waitFor();
  await guest.page.getByRole('button', { name: 'Sign in' }).tap();
  await guest.page.getByRole('heading', { name: 'Sign in' }).waitFor();
});
