/*
 * Tests the form for orders by hand and the list of open orders that belongs to it. A typical test
 * opens the form with `openForm`, enters an order with `buy`, waits for a text on the page and
 * then compares the server's record through `fetchOrders`. Prices and faults are posted to the
 * local server before the tap that they should affect, so that an order stays open, is filled, or
 * is answered late, badly or not at all. The exact comparisons of order lists need an account that
 * starts the test without orders.
 */
import type { Page } from 'playwright-core';
import { describe, expect, test } from 'vitest';
import { expireSignIns } from './accountSteps';
import { type PhoneOptions, useKestrelvane } from './kestrelvane';
import {
  compose,
  dragMouse,
  expectFullyVisible,
  tapQuickly,
  tapWhileBusy,
  watchPlaceOf,
  withKeyboard,
} from './touch';

const { open, local, address } = useKestrelvane();

const ACCOUNT = 'demo@kestrelvane.example';
/**
 * A pattern with two alternatives, for the calls that create an order. The `$` keeps longer paths
 * from matching; the test that delays a cancellation uses a path without it.
 */
const CREATE_CALL = '/spot/private/order/$|/trades/create_order$';

/**
 * With a string, `exact` demands the whole name, so "Buy" does not match "Cancel: Buy 0.01 BTC…".
 * It has no effect on a regular expression, which needs its own anchors.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
/** The name of the button that cancels an order of the list. */
const CANCEL_ORDER = /^Cancel: /;
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const priceField = (page: Page) => page.getByRole('textbox', { name: /^Price/ });
/**
 * Matches just the start of the label, because a coin can follow, as in "Quantity(RENDER)".
 */
const quantityField = (page: Page) => page.getByRole('textbox', { name: /^Quantity/ });
const waitForText = (page: Page, text: string | RegExp) => page.getByText(text).last().waitFor();

/** Opens the form for an order on BTC/USDT. */
const openForm = async (options: PhoneOptions = {}) => {
  // The options are spread last, so a caller can replace the default account.
  const { page } = await open({ account: ACCOUNT, ...options });
  await tab(page, 'Trade').tap();
  await tab(page, 'Manual').tap();
  await priceField(page).waitFor();
  return page;
};

/**
 * Price and amount are strings, so the tests compare the exact digits that were sent.
 */
interface OrderRecord {
  base: string;
  side: string;
  status: string;
  price: string;
  amount: string;
}

/** Reads the user's orders from the server, the oldest first. */
const fetchOrders = async () =>
  ((await local('GET', `orders?account=${ACCOUNT}`)) as { orders: OrderRecord[] }).orders;
const fetchOpenOrders = async () => (await fetchOrders()).filter(({ status }) => status === 'open');

/**
 * Filling replaces the earlier content, so the function can be called repeatedly, and an empty
 * string clears a field. It returns right after the tap: the caller has to wait for the outcome.
 */
const buy = async (page: Page, [limit, amount]: readonly [string, string]) => {
  await priceField(page).fill(limit);
  await quantityField(page).fill(amount);
  await button(page, 'Buy').tap();
};

test('places an order at a price tapped in the order book, lists the order and cancels it', async () => {
  const page = await openForm();
  // Read the price from the tapped row itself, since the order book changes all the time.
  const tappedText = page.evaluate(
    () =>
      new Promise<string>((resolve) => {
        const resolveText = ({ target }: Event) => resolve((target as Element).textContent ?? '');
        // Listening in the capture phase on the window comes before the handlers of the row
        // itself, which may change or replace it.
        addEventListener('touchend', resolveText, { capture: true, once: true });
      }),
  );
  // The listener is requested before this tap, but its promise is awaited afterwards. Awaiting it
  // earlier would block the test, since no touch would ever come.
  await page
    .getByText(/^\d\d,\d{3}\.\d$/)
    .nth(4)
    .tap();
  // Turns the book's notation into that of the field: "95,012.0" becomes "95012", and "95,012.5"
  // becomes "95012.5".
  const tappedPrice = String(Number((await tappedText).replace(',', '')));
  expect(await priceField(page).inputValue()).toBe(tappedPrice);
  await page.getByText('100%').tap();
  const amount = await quantityField(page).inputValue();
  // A buy order at or above the market would be filled, and the rest of the test needs it open.
  await local('POST', 'price', { base: 'BTC', price: 96_000 });
  await button(page, 'Buy').tap();
  await waitForText(page, 'Created successfully.');
  expect(await fetchOpenOrders()).toMatchObject([{ side: 'buy', price: tappedPrice, amount }]);
  await waitForText(page, 'LIMIT (Buy BTC/USDT)');
  // The order takes the whole balance, but a rounded quantity can leave a fraction of a USDT.
  await waitForText(page, /^= 0\.\d+ USDT$|^= 0 USDT$/);

  await button(page, new RegExp(`^Cancel: Buy 0\\.\\d+ BTC, ${tappedPrice} USDT$`)).tap();
  await button(page, 'Confirm').tap();
  await waitForText(page, 'Cancelled successfully.');
  await waitForText(page, 'No orders');
  // Cancelling must release the money that the order held.
  await waitForText(page, '= 5200 USDT');
  expect(await fetchOpenOrders()).toEqual([]);
});

test('places and cancels an order when the services have another address than the page', async () => {
  // Both names lead to the same server, but a browser treats them as different origins.
  const pageAddress = address().replace('localhost', '127.0.0.1');
  const page = await openForm({ path: pageAddress });
  const settings = await (await fetch(`${pageAddress}/host-config.js`)).text();
  // The settings fetched from the page's address name that address for the services too, so it is
  // replaced by the other one.
  const body = settings.replaceAll(pageAddress, address());
  // Only once: while a route exists, the browser's driver allows all requests to other addresses.
  await page.route(
    '**/host-config.js',
    (route) => route.fulfill({ contentType: 'text/javascript', body }),
    { times: 1 },
  );
  // The page's content policy only allows services at its own address.
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Page.setBypassCSP', { enabled: true });
  // Starts waiting together with the reload, because a request sent during loading could otherwise
  // be missed. It also proves that the app uses the other address.
  await Promise.all([page.waitForRequest(`${address()}/**`), page.reload()]);

  await buy(page, ['90000', '0.01']);
  await button(page, CANCEL_ORDER).tap();
  await button(page, 'Confirm').tap();
  await waitForText(page, 'Cancelled successfully.');
});

test('a mouse marks the price in its field, and opens no other tab', async () => {
  const page = await openForm();
  await priceField(page).fill('90000.5');
  // Dragging to the left marks the digits, so typing "8" must replace the price. If the drag
  // marked nothing, the 8 would be added to the old digits.
  await dragMouse(priceField(page), { x: -200, y: 0 });
  await page.keyboard.type('8');
  expect(await priceField(page).inputValue()).toBe('8');
  await tab(page, 'Manual').and(page.locator('[aria-selected=true]')).waitFor();
});

/** Returns the visible texts that end in "…" because their line is too short. */
const readTruncatedTexts = (page: Page) =>
  page.evaluate(() =>
    Array.from(document.querySelectorAll('*'))
      .filter((element) => getComputedStyle(element).textOverflow === 'ellipsis')
      .filter((element) => {
        // A range measures the text at its full width, even where the element cuts it off.
        const text = document.createRange();
        text.selectNodeContents(element);
        const { width } = element.getBoundingClientRect();
        // Elements without width are hidden and don't count. The margin of 0.02 pixels absorbs
        // rounding: a text of 80.01 in a box of 80 fits, one of 80.5 does not.
        return width > 0 && text.getBoundingClientRect().width > width + 0.02;
      })
      .map(({ textContent }) => textContent),
  );

test("shows an order's titles and the available balance in full on a narrow phone", async () => {
  const size = { width: 360, height: 640 };
  const { page } = await open({ account: 'more@kestrelvane.example', size });
  // The limits lie below the market, so both orders stay open with their long titles and keep part
  // of the balance.
  for (const [base, price, limit, amount] of [
    ['RENDER', 4.4, '4.321', '1234.57'],
    ['FLOKI', 0.000044, '0.0000431', '123456789'],
  ] as const) {
    await local('POST', 'price', { base, price });
    await page.evaluate((pair) => window.kestrelvaneDevice.tapPush(pair), {
      page: 'CoinMarket',
      exchange: 'binance',
      base,
      quote: 'USDT',
    });
    await button(page, 'BUY/SELL').last().tap();
    await buy(page, [limit, amount]);
    await waitForText(page, `Quantity(${base})`);
    expect(await readTruncatedTexts(page)).toEqual([]);
  }
  await tab(page, 'Bot').tap();
  await button(page, /^Create bot/).tap();
  await button(page, 'Stop Limit').tap();
  await page.getByRole('textbox', { name: 'Buy: Trigger price' }).waitFor();
  // The orders hold 4.321 × 1234.57 ≈ 5334.58 and 0.0000431 × 123456789 ≈ 5320.99 USDT, together
  // about 10655.56. The 13344 expected here fits a balance of 24000 less both.
  await waitForText(page, /^= 13344\.\d+ USDT$/);
  expect(await readTruncatedTexts(page)).toEqual([]);
});

test('shows a whole quantity on an enlarged page, beside the shortcuts that fit', async () => {
  // A phone that is 390 points wide has 260 when its browser enlarges the page to 150 %.
  const page = await openForm({ size: { width: 260, height: 563 } });
  await quantityField(page).fill('0.012345');
  // A field whose content is too long scrolls inside, so its scroll width exceeds the visible one.
  // Zero means that the digits all fit.
  const readHiddenWidth = (field: Element) => field.scrollWidth - field.clientWidth;
  expect(await quantityField(page).evaluate(readHiddenWidth)).toBe(0);
  const shortcuts = page.getByText(/^\d+%$/);
  await expect.poll(() => shortcuts.allInnerTexts()).toEqual(['50%', '75%', '100%']);
  await priceField(page).fill('100000');
  await shortcuts.last().tap();
  // The whole balance of 5200 USDT at a price of 100000 gives 5200 / 100000 = 0.052 BTC.
  expect(await quantityField(page).inputValue()).toBe('0.052');
  // Turning the phone must bring back the fourth shortcut without a reload.
  await page.setViewportSize({ width: 563, height: 260 });
  await expect.poll(() => shortcuts.count()).toBe(4);
});

/** Returns the pairs of texts that overlap on the bot's card with the given heading. */
const findOverlaps = (heading: Element) => {
  // Playwright runs this function inside the page, so it can't use anything declared outside its
  // own body.
  let card = heading;
  // The smallest ancestor that contains a button is taken as the card. Without such an ancestor,
  // the loop ends at the root element.
  while (card.parentElement && !card.querySelector('[role=button]')) card = card.parentElement;
  const texts = Array.from(card.querySelectorAll('*'))
    .filter((element) => element.childElementCount === 0 && element.textContent)
    .map((element) => {
      // Measures the text rather than its element, since the boxes of elements may overlap while
      // their letters don't.
      const range = document.createRange();
      range.selectNodeContents(element);
      return { text: element.textContent, box: range.getBoundingClientRect() };
    });
  return texts.flatMap(({ text, box }, index) =>
    texts
      .slice(index + 1)
      .filter(({ box: other }) => {
        // The shared width is negative for texts that stand apart: 10 to 50 and 40 to 90 share 10
        // pixels, but 10 to 50 and 60 to 90 give -10. An overlap of up to one pixel in either
        // direction is accepted. Slicing after the index compares each pair once.
        const width = Math.min(box.right, other.right) - Math.max(box.left, other.left);
        const height = Math.min(box.bottom, other.bottom) - Math.max(box.top, other.top);
        return width > 1 && height > 1;
      })
      .map((other) => `${text} | ${other.text}`),
  );
};

describe('in a browser that enlarges small letters', () => {
  // Such flags take effect when a browser starts, so these tests need a set-up of their own.
  const enlarged = useKestrelvane({ browserFlags: ['--blink-settings=minimumFontSize=18'] });

  test('shows a whole quantity, and no text of a bot covers another', async () => {
    const { page } = await enlarged.open({ account: ACCOUNT, size: { width: 360, height: 640 } });
    await tab(page, 'Trade').tap();
    const heading = page.getByRole('heading', { name: 'SOL/USDT Grid Trading' });
    expect(await heading.evaluate(findOverlaps)).toEqual([]);

    await tab(page, 'Manual').tap();
    await quantityField(page).fill('1234.56789');
    const readHiddenWidth = (field: Element) => field.scrollWidth - field.clientWidth;
    expect(await quantityField(page).evaluate(readHiddenWidth)).toBe(0);
  });
});

test('asks before a reload until an order is answered, also in a wide window', async () => {
  const page = await openForm();
  await page.setViewportSize({ width: 1280, height: 900 });
  // After loading in a wide window, the app runs inside a frame, so the locators below must go
  // through it.
  await page.reload();
  const app = page.frameLocator('iframe');
  await app.getByRole('textbox', { name: /^Price/ }).fill('90000');
  await app.getByRole('textbox', { name: /^Quantity/ }).fill('0.01');
  // The answer has to stay out long enough for the reload to be tried while the order is still
  // pending.
  await local('POST', 'faults', { path: CREATE_CALL, times: 1, kind: 'delay', value: 2000 });
  const questions: string[] = [];
  // Once a listener exists, Playwright leaves the dialog to it, and the page stands still until it
  // is answered. Dismissing means staying, so the order's answer can still arrive.
  page.on('dialog', (question) => {
    questions.push(question.type());
    return question.dismiss();
  });
  await app.getByRole('button', { name: 'Buy', exact: true }).click();
  await app.getByRole('status', { name: 'Loading' }).waitFor();
  // Reloads from within the page, because `page.reload()` would wait for a navigation that the
  // dismissed question prevents.
  await page.evaluate(() => location.reload());
  await app.getByText('Created successfully.').waitFor();
  expect(questions).toEqual(['beforeunload']);
  // The order has been answered, so this reload must pass without a second question.
  await page.reload();
  await app.getByText('LIMIT (Buy BTC/USDT)').waitFor();
  expect(questions).toHaveLength(1);
});

test('says why an order is rejected, and keeps the inputs', async () => {
  const page = await openForm();
  // Apart from the last case, each order breaks one rule: 0.00001 BTC is below the minimum of
  // 0.000056, and 1 BTC at 90000 costs far more than the 5200 USDT available.
  for (const [inputs, text] of [
    [['', '1'], 'Please input price.'],
    [['90000', ''], 'Please input quantity.'],
    [['90000', '0,00001'], /minimum required quantity is 0\.000056 BTC/],
    [['90000', '1'], 'No enough balance.'],
    [['9999999', '0.01'], /highest price is \d+/],
  ] as const) {
    await buy(page, inputs);
    await waitForText(page, text);
    const shown = [await priceField(page).inputValue(), await quantityField(page).inputValue()];
    // The fields turn a decimal comma into a point, so "0,00001" is expected back as "0.00001".
    expect(shown).toEqual(inputs.map((input) => input.replace(',', '.')));
  }
  // The app has its own words for the first refusal. For a code that it doesn't know, it must show
  // the code and the server's message.
  for (const [fault, text] of [
    [{ value: -20, message: 'account balance insufficient' }, /Your balance is not enough/],
    [{ value: 12345, message: 'Odd' }, 'Unknown error code: 12345. msg: Odd'],
  ] as const) {
    await local('POST', 'faults', { path: CREATE_CALL, kind: 'refuse', times: 1, ...fault });
    await buy(page, ['90000', '0.01']);
    await waitForText(page, text);
    expect(await quantityField(page).inputValue()).toBe('0.01');
  }
  expect(await fetchOpenOrders()).toEqual([]);
});

test('orders the amounts that a Japanese keyboard composes, and ignores what the user cancels', async () => {
  const page = await openForm();
  await priceField(page).fill('');
  await compose(page, '９５０００');
  await quantityField(page).fill('0.2');
  // Puts the caret before the 2. The composed 01 then gives "0.012", the cancelled 9 leaves no
  // trace, and the typed 5 makes "0.0152". Appending at the end would give other digits.
  await page.keyboard.press('ArrowLeft');
  await compose(page, '０１');
  await compose(page, '９', false);
  await page.keyboard.type('5');
  expect(await priceField(page).inputValue()).toBe('95000');
  expect(await quantityField(page).inputValue()).toBe('0.0152');
  await button(page, 'Buy').tap();
  await waitForText(page, 'Created successfully.');
  expect(await fetchOrders()).toMatchObject([{ price: '95000', amount: '0.0152' }]);
});

test('places one order for five quick taps, and says if an order may exist after a lost response', async () => {
  const page = await openForm();
  await priceField(page).fill('90000');
  await quantityField(page).fill('0.01');
  // The delay keeps the first order unanswered while the other four taps arrive.
  await local('POST', 'faults', { path: CREATE_CALL, kind: 'delay', value: 300, times: 1 });
  await tapQuickly(button(page, 'Buy'), 5);
  await waitForText(page, 'Created successfully.');

  // The server carries out this order, but its response never reaches the app. A plain failure
  // message would invite the user to order twice.
  await local('POST', 'faults', { path: CREATE_CALL, kind: 'lost', times: 1 });
  await buy(page, ['91000', '0.01']);
  await waitForText(page, /The order may exist all the same/);
  expect(await priceField(page).inputValue()).toBe('91000');
  // The list of open orders must show the new order, although the app never received the response
  // to its creation.
  await waitForText(page, '91000');
  // Gives a surplus order time to reach the server, before the comparison below demands exactly
  // two.
  await page.waitForTimeout(1500);
  expect((await fetchOpenOrders()).map((order) => order.price)).toEqual(['90000', '91000']);
});

test('presses no other button by a tap on Cancel of an order that has just been filled, and still takes taps on Buy', async () => {
  const setPrice = (price: number) => local('POST', 'price', { base: 'BTC', price });
  // With the market above the four limits, none of the orders is filled while the list is built
  // up.
  await setPrice(99_000);
  const page = await openForm({ size: { width: 360, height: 640 } });
  const cancelButtons = button(page, CANCEL_ORDER);
  // Waiting for the count after each order keeps their sequence in the list certain, which the
  // positions below depend on.
  for (const [index, price] of ['97000', '98000', '90000', '96000'].entries()) {
    await buy(page, [price, '0.01']);
    await expect.poll(() => cancelButtons.count()).toBe(index + 1);
  }
  // The newest order stands first: 96000, 90000, 98000, 97000. Position 2 is therefore 98000,
  // which is filled when the market falls to 97,500. The watch must begin before the price
  // changes.
  const findOnBuy = await watchPlaceOf(button(page, 'Buy'), cancelButtons.nth(2));
  await setPrice(97_500);
  expect(await findOnBuy()).toBe('Buy');

  // At the end of the page, everything moves down when an order disappears.
  await page.mouse.move(180, 400);
  // The wheel scrolls what lies under the mouse, so the mouse is first moved over the page.
  await page.mouse.wheel(0, 2000);
  await expectFullyVisible(page.getByText('No more data'));
  // The last order is now 97000, which a market of 96,500 fills. An empty result means that a tap
  // at its old place meets no button.
  const findOnLast = await watchPlaceOf(cancelButtons.last());
  await setPrice(96_500);
  expect(await findOnLast()).toBe('');
  // The first order is 96000, so the fall to 94,000 fills it and leaves just the one at 90000.
  const findOnFirst = await watchPlaceOf(cancelButtons.first());
  await setPrice(94_000);
  expect(await findOnFirst()).toBe('');
  expect((await fetchOpenOrders()).map(({ price }) => price)).toEqual(['90000']);

  // Tapping without choosing a position also checks that a single button is left, because
  // Playwright refuses several matches.
  await cancelButtons.tap();
  await button(page, 'Confirm').tap();
  await waitForText(page, 'No orders');
});

test('fetches orders and balance again as soon as a new order may have been filled', async () => {
  await local('POST', 'price', { base: 'BTC', price: 90_000 });
  const page = await openForm();
  const requests = { open_orders: [] as number[], balance: [] as number[] };
  // The limit lies above the market of 90,000, so the order can be filled soon after it is
  // created.
  await buy(page, ['90100', '0.01']);
  await waitForText(page, 'Created successfully');
  // Listens only after the order is confirmed, so that requests from opening the form don't count.
  page.on('request', (request) => {
    for (const [name, times] of Object.entries(requests))
      if (request.url().includes(`/${name}/`)) times.push(Date.now());
  });
  const createdAt = Date.now();
  // Both lists must have an entry before the times are compared: the default of 0 below would
  // otherwise satisfy the limit without any request.
  await expect.poll(() => Object.values(requests).every((times) => times.length > 0)).toBe(true);
  // The next poll would follow after 5 seconds.
  for (const [first = 0] of Object.values(requests)) expect(first - createdAt).toBeLessThan(4000);
  await button(page, CANCEL_ORDER).waitFor({ state: 'detached' });
  expect((await fetchOrders()).at(-1)).toMatchObject({ price: '90100', status: 'closed' });
});

test('presses nothing on the form by taps that go on while an old order is cancelled', async () => {
  const page = await openForm();
  await buy(page, ['90000', '0.01']);
  await button(page, CANCEL_ORDER).waitFor();
  // New values in the form make a stray tap visible: one on Buy would create a second order, and
  // one on a shortcut would change the quantity.
  await priceField(page).fill('91000');
  await quantityField(page).fill('0.02');
  // Set after the order was placed, so that the cancellation is what gets delayed. While it is
  // pending, the taps continue.
  await local('POST', 'faults', { path: '/spot/private/order/', kind: 'delay', value: 1000 });
  await button(page, CANCEL_ORDER).tap();
  await tapWhileBusy(button(page, 'Confirm'));
  await waitForText(page, 'No orders');
  expect(await quantityField(page).inputValue()).toBe('0.02');
  expect(await fetchOrders()).toHaveLength(1);
});

test('asks before it sends an order far from the last price, and shows the values that are sent', async () => {
  const page = await openForm();
  // The commas check that the question shows the converted values, which are the ones to be sent.
  await buy(page, ['200000,5', '0,01']);
  await waitForText(page, 'Unreasonable price');
  await waitForText(page, '200000.5 USDT');
  await button(page, 'Cancel').last().tap();
  await page.getByText('Unreasonable price').waitFor({ state: 'detached' });
  // Refusing the question keeps the input and sends nothing, so Buy can be tapped again below
  // without entering the order anew.
  expect(await priceField(page).inputValue()).toBe('200000.5');
  expect(await fetchOrders()).toEqual([]);

  await button(page, 'Buy').tap();
  await button(page, 'Confirm').tap();
  await waitForText(page, 'Created successfully.');
  expect(await fetchOrders()).toMatchObject([{ price: '200000.5', amount: '0.01' }]);
});

test('places a ladder of five orders, reports the rejected one and cancels the others', async () => {
  const page = await openForm({ size: { width: 360, height: 640 } });
  await tab(page, 'Grid buy').tap();
  const fields = page.getByRole('textbox');
  // Open the sheet with the kinds of price steps while the keyboard closes: all its options must be
  // visible.
  await withKeyboard(page, () => page.getByText('Arithmetic').tap());
  await expectFullyVisible(page.getByRole('radio', { name: 'Geometric' }));
  await page.getByRole('radio', { name: 'Arithmetic' }).tap();
  for (const [index, input] of ['80000', '88000', '5', '0.002'].entries()) {
    await fields.nth(index).fill(input);
  }
  // Five orders from 80000 to 88000 are (88000 - 80000) / 4 = 2000 apart: 80000, 82000, 84000,
  // 86000 and 88000. The fault looks for the third price in the request's body, so the other four
  // pass.
  const thirdOrder = { body: '"price":"84000"', value: 12345 };
  await local('POST', 'faults', { path: CREATE_CALL, kind: 'refuse', ...thirdOrder });
  await button(page, 'Buy').tap();
  await waitForText(page, /Failed to place the order of which price is 84000/);
  // One rejected order must not stop those that follow it in the ladder.
  await expect.poll(async () => (await fetchOpenOrders()).length).toBe(4);
  await page.getByText('LIMIT (Buy BTC/USDT)').nth(3).waitFor();

  await button(page, 'Cancel all orders').tap();
  await waitForText(page, 'Are you sure to cancel all 4 orders of BTC/USDT?');
  await button(page, 'Confirm').tap();
  await waitForText(page, 'No orders');
  expect(await fetchOpenOrders()).toEqual([]);
});

test('lists and cancels the orders of all pairs, and uses this filter only for the key that it was set for', async () => {
  const page = await openForm({ account: 'more@kestrelvane.example' });
  // Looks for the visible button whose name ends in "(Spot)", so it works whichever key is chosen
  // at the moment.
  const openKeys = () =>
    button(page, /\(Spot\)$/)
      .filter({ visible: true })
      .last()
      .tap();
  await openKeys();
  await button(page, 'Import API').tap();
  await button(page, /^Quilmo/).tap();
  await button(page, /^Quilmo\(Spot\)/).tap();
  await tab(page, 'All pairs').tap();
  await expect.poll(() => button(page, CANCEL_ORDER).count()).toBe(2);
  await button(page, CANCEL_ORDER).first().tap();
  await button(page, 'Confirm').tap();
  await expect.poll(() => button(page, CANCEL_ORDER).count()).toBe(1);
  // The list of all pairs offers no button for cancelling everything at once.
  expect(await button(page, 'Cancel all orders').count()).toBe(0);

  await openKeys();
  await button(page, /^Binance\(Spot\)/).tap();
  await buy(page, ['90000', '0.01']);
  // This button appears for a single order of the current pair, so its absence before was due to
  // the filter. Its presence shows that the other key doesn't take the filter over.
  await button(page, 'Cancel all orders').waitFor();
});

test.each([
  { name: 'dialog', limit: '90000', question: 'Do you confirm to cancel this order?' },
  { name: 'sheet', limit: '200000', question: 'Unreasonable price' },
])(
  'closes an open $name when the session has expired and the user signs in again',
  async (opened) => {
    const page = await openForm();
    await buy(page, [opened.limit, '0.01']);
    // The sheet opens by itself, as a limit of 200000 is far from the market. The dialog needs a
    // tap on the placed order's Cancel button.
    if (opened.name === 'dialog') await button(page, CANCEL_ORDER).tap();
    await waitForText(page, opened.question);
    await expireSignIns(local);
    await local('POST', 'expire', { use: 'trading' });
    await button(page, 'Sign in').tap();
    // Playwright's tap waits until the field can receive it, so a dialog or sheet that still
    // covered the page would make this fail.
    await page.getByRole('textbox', { name: 'Input email address here' }).tap();
    expect(await page.getByText(opened.question).count()).toBe(0);
  },
);

test('keeps an order that the user is entering while other tabs and pages are open', async () => {
  const page = await openForm();
  await priceField(page).fill('90000');
  await quantityField(page).fill('0.01');
  // Two ways of leaving: to another main tab, and to a page opened on top.
  const leaveAndReturn = [
    async () => {
      await tab(page, 'Watchlist').tap();
      await tab(page, 'Trade').tap();
    },
    async () => {
      await button(page, 'API Key Manager').tap();
      await button(page, 'Back').tap();
    },
  ];
  for (const act of leaveAndReturn) {
    // Goes to the Bot tab first, so the form is already hidden when the user leaves.
    await tab(page, 'Bot').tap();
    await act();
    await tab(page, 'Manual').tap();
    expect(await priceField(page).inputValue()).toBe('90000');
    expect(await quantityField(page).inputValue()).toBe('0.01');
  }
});

test('says that an API key has expired instead of loading forever, and scrolls back to the top', async () => {
  const { page } = await open({
    account: 'expired@kestrelvane.example',
    os: 'ios',
    size: { width: 568, height: 320 },
  });
  await tab(page, 'Trade').tap();
  await tab(page, 'Manual').tap();
  const expired = page.getByRole('button', { name: /API Key has expired/ }).last();
  await expired.waitFor();
  // Counts instead of waiting for one element, because several loading texts may be visible and
  // none may remain.
  await expect
    .poll(() =>
      page
        .getByText(/^Loading/)
        .filter({ visible: true })
        .count(),
    )
    .toBe(0);
  // On iOS, an arrow leads back to the top of a page that is longer than the screen.
  await button(page, 'History').scrollIntoViewIfNeeded();
  await button(page, 'Back to the top').tap();
  // The button for the pair must be fully in view again, which proves that the page has scrolled
  // up.
  await expectFullyVisible(button(page, 'BTC/USDT'));
  await expired.tap();
  await page.getByRole('button', { name: 'Update' }).waitFor();
});
