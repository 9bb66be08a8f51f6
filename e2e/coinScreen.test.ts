/*
 * Tests the page of a coin: its chart, its tabs and the ways from there to the forms for orders
 * and bots. A pair is opened by showPair as if the user had tapped a notification, which also
 * works while another pair is shown. For most tests openCoin does this and waits for the chart,
 * while tests that must prepare the page first call app.open and showPair themselves. Through
 * app.local they set prices, and delay or break single services.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { type Phone, type PhoneOptions, useKestrelvane } from './kestrelvane';
import { drag, expectFullyVisible, readScrollTop, tapTwice, waitOrReopen } from './touch';

const app = useKestrelvane();

/**
 * The label of the chart contains a digit once it has a price, such as "BTC/USDT 94321.5". Waiting
 * for this locator therefore means waiting for data, not just for an empty chart.
 */
const chartOf = (page: Page) => page.getByRole('img', { name: /\d/ });

/**
 * The pair is passed as an argument because the function runs in the page, where the variables of
 * the test don't exist.
 */
const showPair = (page: Page, base: string, exchange = 'binance', quote = 'USDT') =>
  page.evaluate((pair) => window.kestrelvaneDevice.tapPush({ page: 'CoinMarket', ...pair }), {
    exchange,
    base,
    quote,
  });

async function openCoin(options?: PhoneOptions, base = 'BTC', exchange?: string): Promise<Phone> {
  const phone = await app.open(options);
  await showPair(phone.page, base, exchange);
  await chartOf(phone.page).waitFor();
  return phone;
}

/**
 * Finds elements that end in an ellipsis because their content is wider than their box. Only texts
 * with a figure such as "1,234" or "0.5" count, so shortened names are ignored. The texts are
 * returned so that a failed test shows which ones were cut.
 */
const findTruncatedFigures = (page: Page) =>
  page.evaluate(() =>
    Array.from(document.querySelectorAll('*'))
      .filter((element) => getComputedStyle(element).textOverflow === 'ellipsis')
      .filter((element) => element.scrollWidth > element.clientWidth)
      .map((element) => element.textContent)
      .filter((text) => /\d[.,]\d/.test(text)),
  );

it('scrolls the page by vertical drags, and the chart by horizontal drags', async () => {
  await app.local('POST', 'price', { base: 'BTC', price: 94_321.5 });
  const { page } = await openCoin({ size: { width: 360, height: 640 } });
  let olderPages = 0;
  // Added after the chart has loaded, so that its first candles don't count as older ones.
  page.on('request', (request) => {
    if (request.url().includes('/query_merge_candle_data')) olderPages += 1;
  });
  // Moves 200 pixels up and 5 to the side, as a finger is never quite straight. The limit of 150
  // below allows for a scroll that is somewhat shorter than the drag.
  await drag(page, { x: 180, y: 450 }, { x: 185, y: 250 });
  expect(await readScrollTop(page)).toBeGreaterThan(150);
  await drag(page, { x: 180, y: 150 }, { x: 185, y: 550 });
  expect(await readScrollTop(page)).toBe(0);

  const before = await chartOf(page).screenshot();
  // Mostly horizontal, with 20 pixels downwards. The page must stay in place while the picture of
  // the chart changes.
  await drag(page, { x: 40, y: 300 }, { x: 320, y: 320 });
  expect(await readScrollTop(page)).toBe(0);
  expect((await chartOf(page).screenshot()).equals(before)).toBe(false);
  // Swipes towards older candles until the chart requests more. The limit of 60 swipes makes the
  // test fail instead of running forever if no request comes.
  for (let swipe = 0; olderPages === 0 && swipe < 60; swipe += 1) {
    await drag(page, { x: 20, y: 300 }, { x: 340, y: 300 });
  }
  expect(olderPages).toBeGreaterThan(0);
});

it('shows the price of a coin that a notification opens, however far the page was scrolled', async () => {
  const { page } = await openCoin({ size: { width: 360, height: 640 } });
  await drag(page, { x: 180, y: 450 }, { x: 185, y: 250 });
  // Wait until the page has stopped moving.
  await page.waitForTimeout(500);
  // Makes sure that the page was scrolled at all. Otherwise the final position of 0 would prove
  // nothing.
  expect(await readScrollTop(page)).toBeGreaterThan(150);
  await showPair(page, 'ETH');
  await expect.poll(() => readScrollTop(page)).toBe(0);
});

it('stays where it was scrolled to while another tab loads, and afterwards', async () => {
  const { page } = await openCoin();
  for (const path of ['query_coin_capital', 'get_coin_basic_info']) {
    // The delay of a second leaves time to check the position between the tap on the tab and the
    // arrival of its content.
    await app.local('POST', 'faults', { path, kind: 'delay', value: 1000 });
  }
  await drag(page, { x: 180, y: 600 }, { x: 185, y: 350 });
  // Wait until the page has stopped moving.
  await page.waitForTimeout(500);
  const scrollTop = await readScrollTop(page);
  expect(scrollTop).toBeGreaterThan(200);
  for (const [tab, content] of [
    ['Money Flow', 'Trend of Money Flow'],
    ['Material', 'INTRODUCTION'],
  ] as const) {
    await page.getByRole('tab', { name: tab }).tap();
    await page.getByRole('tab', { name: tab, selected: true }).waitFor();
    // Checked twice: here, while the content is still missing and the page could become too short,
    // and again after the content has appeared.
    expect(await readScrollTop(page)).toBe(scrollTop);
    await page.getByText(content).first().waitFor();
    expect(await readScrollTop(page)).toBe(scrollTop);
  }
});

it('shows the facts about a coin as soon as their services have recovered', async () => {
  const { page } = await openCoin();
  // The path is a pattern with two alternatives, so that a single fault cuts off both services.
  await app.local('POST', 'faults', { path: 'get_coin_basic_info|market_cap$', kind: 'cut' });
  await page.getByRole('tab', { name: 'Material' }).tap();
  await page.getByText('Network error', { exact: true }).waitFor();
  await app.local('DELETE', 'faults');
  // Nothing is tapped after the fault has ended, so the app must try again by itself. The long
  // limit leaves room for pauses between its attempts.
  await page.getByText('INTRODUCTION').waitFor({ timeout: 60_000 });
});

it('updates the newest candle with the live price, and ignores late candles of the last pair', async () => {
  // Both prices are fixed before the app opens, so that the exact labels of the chart are known.
  await app.local('POST', 'price', { base: 'BTC', price: 94_321.5 });
  await app.local('POST', 'price', { base: 'ETH', price: 3210.5 });
  const { page } = await openCoin();
  const readLabel = async () => (await chartOf(page).getAttribute('aria-label')) ?? '';
  await expect.poll(readLabel).toBe('BTC/USDT 94321.5');
  await app.local('POST', 'price', { base: 'BTC', price: 95_000 });
  await page.getByText('95,000.0', { exact: true }).first().waitFor();
  await expect.poll(readLabel).toBe('BTC/USDT 95000.0');

  // Delays only the next request for candles, which is the one for BTC after the tap on "1D". The
  // candles of ETH arrive first, and those of BTC when the chart already shows ETH.
  await app.local('POST', 'faults', { path: 'query_merge', kind: 'delay', value: 1500, times: 1 });
  await page.getByRole('tab', { name: '1D' }).tap();
  await showPair(page, 'ETH');
  await expect.poll(readLabel).toBe('ETH/USDT 3210.5');
  // Longer than the delay of 1500 milliseconds, so the late candles have arrived when the label is
  // read again.
  await page.waitForTimeout(2000);
  expect(await readLabel()).toBe('ETH/USDT 3210.5');
});

it('gives the candles and money flows of a day the same dates in America as elsewhere', async () => {
  const { page } = await app.open();
  const devTools = await page.context().newCDPSession(page);
  // Must be set before the pair is opened, so that all dates on its page are formatted in this
  // time zone.
  await devTools.send('Emulation.setTimezoneOverride', { timezoneId: 'America/New_York' });
  // Text on a canvas can't be found in the document. The replaced method notes each text that
  // starts with "20", as the dates do, in an attribute of the body, and then draws it as usual.
  await page.evaluate(() => {
    const { fillText } = CanvasRenderingContext2D.prototype;
    CanvasRenderingContext2D.prototype.fillText = function (text, ...place) {
      if (text.startsWith('20')) document.body.dataset.newest = text.trim();
      fillText.call(this, text, ...place);
    };
  });
  await showPair(page, 'BTC');
  await chartOf(page).waitFor();
  await page.getByRole('tab', { name: '1D' }).tap();
  // The date in UTC. New York is behind UTC, so a day that starts at midnight UTC would get the
  // date of the day before if the app used local time.
  const today = new Date().toISOString().slice(0, 10);
  // A long press on the newest candle shows its date.
  const newest = { x: 326, y: 400 };
  // Start and end are the same point, so the finger doesn't move, and the date is awaited as part
  // of the gesture.
  await drag(page, newest, newest, () =>
    expect.poll(() => page.evaluate(() => document.body.dataset.newest)).toBe(today),
  );

  await page.getByRole('tab', { name: 'Money Flow' }).tap();
  // The money flows show the date without its year: "05-09" becomes "05/09".
  await page.getByText(today.slice(5).replace('-', '/'), { exact: true }).waitFor();
});

it('shows current prices of all exchanges when the app returns to the foreground', async () => {
  await app.local('POST', 'price', { base: 'BTC', price: 94_321.5 });
  const { page, device } = await openCoin();
  await page.getByText('94,321.50USDT').first().waitFor();
  await device((phone) => phone.toBackground());
  // The price changes while the app is in the background, so the old one must be replaced after
  // the return.
  await app.local('POST', 'price', { base: 'BTC', price: 95_000 });
  await device((phone) => phone.toForeground());
  await page.getByText('95,000.00USDT').first().waitFor();
});

it('opens although the script of the chart fails to load, and shows a spinner until the chart has loaded', async () => {
  const { page } = await app.open();
  const chartScript = '**/KlineChart*.js';
  // Must be in place before the pair is opened, which is when the app requests the script.
  await page.route(chartScript, (route) => route.abort());
  await showPair(page, 'BTC');
  // The list below the chart has loaded, and has no spinner any more.
  await page.getByText(/^Binance /).waitFor();
  // As the list has no spinner left, the one that remains belongs to the chart.
  await expect.poll(() => page.getByRole('progressbar').count()).toBe(1);
  await page.unroute(chartScript);
  await waitOrReopen(chartOf(page), () => showPair(page, 'BTC'));
});

it('applies the chart settings only when they are confirmed, and keeps them after a restart', async () => {
  const phone = await openCoin({ account: 'demo@kestrelvane.example' });
  const { page } = phone;
  const settings = page.getByRole('button', { name: 'Chart settings' });
  const isChecked = (name: string) => page.getByRole('checkbox', { name }).isChecked();

  await settings.tap();
  await page.getByRole('checkbox', { name: 'KDJ' }).tap();
  await page.getByText('Cancel').tap();
  await settings.tap();
  // The tap on the checkbox was followed by "Cancel", so the settings must open with the old
  // value.
  await expect.poll(() => isChecked('KDJ')).toBe(false);
  await page.getByRole('checkbox', { name: 'KDJ' }).tap();
  await page.getByRole('radio', { name: 'Line', exact: true }).tap();
  await page.getByText('Confirm').tap();
  await page.getByText('Changed to line chart').waitFor();
  // The preview marks the range of the line chart, "1D".
  const [day, year] = await Promise.all(
    ['1D', '1Y'].map((range) =>
      page
        .getByText(range, { exact: true })
        .last()
        .evaluate((label) => getComputedStyle(label).color),
    ),
  );
  // Comparing the two colours shows that one label is marked, without relying on a certain colour.
  expect(day).not.toBe(year);
  await page.getByText('OK', { exact: true }).tap();
  await page.getByRole('tab', { name: '1Y' }).waitFor();

  await phone.restart();
  await page.evaluate(() => {
    const pair = { exchange: 'binance', base: 'BTC', quote: 'USDT' };
    window.kestrelvaneDevice.tapPush({ page: 'CoinMarket', ...pair });
  });
  // The range "1Y" was there after the change to the line chart. Finding it again shows that the
  // restart has kept the style.
  await page.getByRole('tab', { name: '1Y' }).waitFor();
  await settings.tap();
  await expect.poll(() => isChecked('KDJ')).toBe(true);
});

/**
 * Returns the distance between the last volume bar and the right edge of the chart, in CSS pixels.
 */
const measureRightMargin = (page: Page) =>
  page.evaluate(() => {
    // Recognises the volume charts by their height of exactly 70 pixels. If the layout changes and
    // none is found, the result is Infinity and the tests fail.
    const volumes = Array.from(document.querySelectorAll('canvas')).filter(
      ({ clientWidth, clientHeight }) => clientWidth > 200 && clientHeight === 70,
    );
    const margins = volumes.map((canvas) => {
      // Read only one row of pixels near the bottom of the chart: nearly all volume bars cross it.
      const row = canvas.height - 16;
      // Four bytes for each pixel, in the order red, green, blue and opacity.
      const colours = canvas.getContext('2d')?.getImageData(0, row, canvas.width, 1).data ?? [];
      // Counts the pixels up to the end of the last bar. For a width of 780, the loop first
      // compares bytes 3116 and 3117, the red and green of the last pixel. In a canvas without
      // bars it runs down to 0.
      let end = canvas.width;
      // Find the right edge of the last bar. Pixels of the background have equal red and green
      // values, those of the bars don't.
      while (end > 0 && colours[end * 4 - 4] === colours[end * 4 - 3]) end -= 1;
      // Converts to CSS pixels. If a canvas of 780 pixels is shown 390 wide and the last bar ends
      // at 760, the margin is 10.
      return canvas.clientWidth * (1 - end / canvas.width);
    });
    // A matching canvas without bars yields its full width, so the smallest margin is that of the
    // bars.
    return Math.min(...margins);
  });

it('draws the newest candle at the right edge after a change to the line chart and back', async () => {
  const { page } = await openCoin();
  const choose = async (style: string) => {
    await page.getByRole('button', { name: 'Chart settings' }).tap();
    await page.getByRole('radio', { name: style, exact: true }).tap();
    await page.getByText('Confirm').tap();
    await page.getByText('OK', { exact: true }).tap();
    // Wait for the new candles: the chart shows the old ones until then.
    await page.waitForTimeout(1500);
  };
  // Checks the position before any change, so that a failure at the end can be put down to the
  // change of style.
  await expect.poll(() => measureRightMargin(page)).toBeLessThan(50);
  await choose('Line');
  await choose('Candle');
  await expect.poll(() => measureRightMargin(page)).toBeLessThan(50);
});

it('loads the icon of a coin that was opened offline, even if it still fails once online', async () => {
  const { page } = await openCoin();
  // No other page has loaded the icon of this coin.
  const icon = /coin\/qnt/;
  await page.context().setOffline(true);
  // Starts to listen before the pair is opened, and is awaited afterwards. The failure could
  // otherwise happen unnoticed.
  const failure = page.waitForEvent('requestfailed', (request) => icon.test(request.url()));
  await showPair(page, 'QNT');
  await failure;
  // Set while the page is still offline, so that it catches the first attempt after the connection
  // is back.
  await page.route(icon, (route) => route.abort(), { times: 1 });
  // An aborted request has no response, so this one belongs to a further attempt.
  const response = page.waitForResponse(icon);
  await page.context().setOffline(false);
  expect((await response).ok()).toBe(true);
});

it('does not ask for an API key while the keys of the user are still loading', async () => {
  // The delay of five seconds keeps the keys loading while the button is tapped. The form must
  // open all the same.
  await app.local('POST', 'faults', { path: '/key/get_all', kind: 'delay', value: 5000, times: 1 });
  const { page } = await openCoin({ account: 'more@kestrelvane.example' }, 'ETH');
  await page.getByRole('button', { name: 'BUY/SELL' }).tap();
  await page.getByRole('textbox', { name: 'Quantity (ETH)' }).waitFor();
});

it('opens forms for the shown pair with a matching account, whatever was traded last', async () => {
  const { page } = await openCoin({ account: 'more@kestrelvane.example' }, 'BTC.SWAP');
  /** Opens a form, which must show this pair and this account. */
  const openForm = async (name: string, pair: string, account: string) => {
    // Pages opened earlier may still contain a button of this name, so the last one is tapped.
    await page.getByRole('button', { name }).last().tap();
    await page.getByRole('button', { name: pair, exact: true }).waitFor();
    await page.getByRole('button', { name: account, exact: true }).waitFor();
  };
  await openForm('CREATE BOT', 'BTC/USDT', 'Binance(Futures)');
  await showPair(page, 'ETH', 'kucoin');
  await openForm('BUY/SELL', 'ETH/USDT', 'Bots(Spot)');
  // The form matters as well as the pair: a swap pair opens the bot form with the futures account
  // above, but the order form with the spot account here.
  await showPair(page, 'SOL.SWAP');
  await openForm('BUY/SELL', 'SOL/USDT', 'Binance(Spot)');
  await showPair(page, 'ADA.SWAP', 'kucoin');
  await openForm('CREATE BOT', 'ADA/USDT', 'Bots(Spot)');
});

it('shows pair and account of the order form, even if the form was scrolled before', async () => {
  const size = { width: 360, height: 640 };
  const { page } = await openCoin({ account: 'more@kestrelvane.example', size }, 'ETH', 'kucoin');
  const button = (name: string) => page.getByRole('button', { name, exact: true });
  await button('BUY/SELL').tap();
  // Wait until the page reacts to touches: it ignores them right after it has opened.
  await button('ETH/USDT').tap({ trial: true });
  await drag(page, { x: 180, y: 500 }, { x: 185, y: 150 });
  // The form must really have been scrolled, or its top would be visible in any case.
  await expect.poll(() => readScrollTop(page)).toBeGreaterThan(200);

  // Differs from the first pair in both coin and exchange, so that the pair and the account must
  // both change in the form.
  await showPair(page, 'SOL');
  await button('BUY/SELL').last().tap();
  await expectFullyVisible(button('SOL/USDT'));
  await expectFullyVisible(button('Binance(Spot)'));
});

it('counts two quick taps as one on the buttons for picks, pairs and chart settings', async () => {
  const { page } = await openCoin({ account: 'demo@kestrelvane.example' }, 'ADA');
  await tapTwice(page.getByRole('checkbox', { name: /Pick$/ }));
  // If both taps counted, the second would undo the pick, and this checkbox would not be checked.
  await page.getByRole('checkbox', { name: 'Picked', checked: true }).waitFor();
  await tapTwice(page.getByRole('button', { name: 'ADA/USDT(Binance)' }));
  // Waiting fails if there are two dialogs, so this also shows that the second tap has opened no
  // other. The tap on the heading below works the same way.
  await page.getByRole('dialog').waitFor();
  await page.getByRole('menuitem').first().tap();
  await tapTwice(page.getByRole('button', { name: 'Chart settings' }));
  await page.getByRole('heading', { name: 'Chart settings' }).tap();
});

it("adds the operator's own exchange without asking for an API key", async () => {
  const { page } = await openCoin({ account: 'demo@kestrelvane.example' }, 'ETH', 'quilmo.v2');
  await page.getByRole('button', { name: 'CREATE BOT' }).tap();
  await page.getByRole('button', { name: 'Import API' }).tap();
  await page.getByRole('button', { name: 'Quilmo(Spot)' }).waitFor();
  // After the import, the form must be ready for the pair that was shown, without a further step.
  await page.getByRole('button', { name: 'Create bot (ETH/USDT)' }).waitFor();
});

it('selects another tab when the next pair has no order book', async () => {
  const { page } = await openCoin();
  const depthTab = page.getByRole('tab', { name: 'Depth' });
  await depthTab.tap();
  await page.getByRole('heading', { name: 'OrderBook' }).waitFor();
  await showPair(page, 'ETH', 'kraken');
  // The selected tab doesn't exist for this pair, so the page must switch to one that does.
  await page.getByRole('tab', { name: 'Exchanges', selected: true }).waitFor();
  expect(await depthTab.count()).toBe(0);
});

it('reserves space for the order book and the trades before they load', async () => {
  const { page } = await app.open();
  // For this pair the test expects no data, so that the sections can be measured in the state
  // before loading.
  await showPair(page, 'NOBODYS');
  await page.getByRole('tab', { name: 'Depth' }).tap();
  const topsOfSections = () =>
    Promise.all(
      ['Depth', 'Transaction'].map(
        async (name) => (await page.getByRole('heading', { name, exact: true }).boundingBox())?.y,
      ),
    );
  const topsWhileLoading = await topsOfSections();
  await showPair(page, 'BTC');
  // Wait for the spread, which stands above the loaded chart of the order book.
  await page.getByText(/^\d\.\d\d%$/).waitFor();
  // Equal positions mean that the loaded order book takes exactly the space reserved for it, and
  // that nothing below it jumps.
  expect(await topsOfSections()).toEqual(topsWhileLoading);
});

it('does not truncate the quantities of a very cheap coin on a narrow phone', async () => {
  const { page } = await app.open({ size: { width: 360, height: 640 } });
  // Priced in BTC, one coin is worth so little that the quantities have nine digits.
  await showPair(page, 'SHIB', 'binance', 'BTC');
  await page.getByText('Depth', { exact: true }).tap();
  // Waits for such a quantity, since an order book that is still empty has nothing to truncate.
  await page
    .getByText(/^\d{3},\d{3},\d{3}$/)
    .first()
    .waitFor();
  expect(await findTruncatedFigures(page)).toEqual([]);
});

it('shows prices and names of pairs on an enlarged page', async () => {
  // Browser zoom of 150 % on a phone.
  const size = { width: 260, height: 563 };
  // The size is that of a page of 390 by 844 pixels, divided by 1.5.
  const { page, device } = await openCoin({ account: 'demo@kestrelvane.example', size });
  await page
    .getByText(/^=[\d,.]+ USD/)
    .first()
    .waitFor();
  expect(await findTruncatedFigures(page)).toEqual([]);

  await device((phone) => phone.back());
  await page.getByRole('tab', { name: 'Picks' }).tap();
  const pair = page.getByText('ETH/USDT', { exact: true }).first();
  // Measures the name directly, because findTruncatedFigures skips texts without a figure.
  expect(await pair.evaluate((name) => name.scrollWidth - name.clientWidth)).toBe(0);

  await page.getByRole('tab', { name: 'Trade' }).tap();
  await page.getByRole('button', { name: 'BTC/USDT', exact: true }).tap();
  await page.getByRole('tab', { name: 'USDT', exact: true }).tap();
  // Waits for a pair with a price below 1, so that the list has its prices when it is searched for
  // truncated ones.
  await page.getByRole('button', { name: /^ANKR.*0\.\d/ }).waitFor();
  expect(await findTruncatedFigures(page)).toEqual([]);
});
