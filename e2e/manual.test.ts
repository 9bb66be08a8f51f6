import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { type PhoneOptions, useKestrelvane } from './kestrelvane';
import { expectFullyVisible, withKeyboard } from './touch';

const { open, local } = useKestrelvane();

const ACCOUNT = 'demo@kestrelvane.example';
const CREATE_CALL = '/spot/private/order/$|/trades/create_order$';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const price = (page: Page) => page.getByRole('textbox', { name: /^Price/ });
const quantity = (page: Page) => page.getByRole('textbox', { name: /^Quantity/ });
const told = (page: Page, text: string | RegExp) => page.getByText(text).last().waitFor();

/** The form for an order on BTC/USDT, ready to be filled in. */
const openForm = async (options: PhoneOptions = {}) => {
  const { page } = await open({ account: ACCOUNT, ...options });
  await tab(page, 'Trade').tap();
  await tab(page, 'Manual').tap();
  await price(page).waitFor();
  return page;
};

interface PlacedOrder {
  base: string;
  side: string;
  status: string;
  price: string;
  amount: string;
}

/** The orders that the server holds for the user, the oldest first. */
const placedOrders = async () =>
  ((await local('GET', `orders?account=${ACCOUNT}`)) as { orders: PlacedOrder[] }).orders;
const openOrders = async () => (await placedOrders()).filter(({ status }) => status === 'open');

const buy = async (page: Page, [limit, amount]: readonly [string, string]) => {
  await price(page).fill(limit);
  await quantity(page).fill(amount);
  await button(page, 'Buy').tap();
};

test('a tapped offer becomes an order, which shows and is cancelled', async () => {
  const page = await openForm();
  // The order book changes all the time: what counts is the price that was tapped.
  const meeting = page.evaluate(
    () =>
      new Promise<string>((resolve) => {
        const tell = ({ target }: Event) => resolve((target as Element).textContent ?? '');
        addEventListener('touchend', tell, { capture: true, once: true });
      }),
  );
  await page
    .getByText(/^\d\d,\d{3}\.\d$/)
    .nth(4)
    .tap();
  const tapped = String(Number((await meeting).replace(',', '')));
  expect(await price(page).inputValue()).toBe(tapped);
  await page.getByText('100%').tap();
  const amount = await quantity(page).inputValue();
  await local('POST', 'price', { base: 'BTC', price: 96_000 });
  await button(page, 'Buy').tap();
  await told(page, 'Created successfully.');
  expect(await openOrders()).toMatchObject([{ side: 'buy', price: tapped, amount }]);
  await told(page, 'LIMIT (Buy BTC/USDT)');
  await told(page, /^= 0\.\d+ USDT$|^= 0 USDT$/);

  await button(page, 'Cancel').tap();
  await button(page, 'Confirm').tap();
  await told(page, 'No orders');
  await told(page, '= 5200 USDT');
  expect(await openOrders()).toEqual([]);
});

test('each refusal says what is wrong, and what was typed stays', async () => {
  const page = await openForm();
  for (const [typed, text] of [
    [['', '1'], 'Please input price.'],
    [['90000', ''], 'Please input quantity.'],
    [['90000', '0,00001'], /minimum required quantity is 0\.000056 BTC/],
    [['90000', '1'], 'No enough balance.'],
    [['9999999', '0.01'], /highest price is \d+/],
  ] as const) {
    await buy(page, typed);
    await told(page, text);
    const shown = [await price(page).inputValue(), await quantity(page).inputValue()];
    expect(shown).toEqual(typed.map((figure) => figure.replace(',', '.')));
  }
  for (const [fault, text] of [
    [{ value: -20, message: 'account balance insufficient' }, /balance/i],
    [{ value: 12345, message: 'Odd' }, 'Unknown error code: 12345. msg: Odd'],
  ] as const) {
    await local('POST', 'faults', { path: CREATE_CALL, kind: 'refuse', times: 1, ...fault });
    await buy(page, ['90000', '0.01']);
    await told(page, text);
    expect(await quantity(page).inputValue()).toBe('0.01');
  }
  expect(await openOrders()).toEqual([]);
}, 120_000);

test('five quick taps place one order, and a lost answer is told as one', async () => {
  const page = await openForm();
  await price(page).fill('90000');
  await quantity(page).fill('0.01');
  await local('POST', 'faults', { path: CREATE_CALL, kind: 'delay', value: 300, times: 1 });
  const box = await button(page, 'Buy').boundingBox();
  for (let tap = 0; box && tap < 5; tap += 1) {
    await page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2);
    await page.waitForTimeout(80);
  }
  await told(page, 'Created successfully.');

  await local('POST', 'faults', { path: CREATE_CALL, kind: 'lost', times: 1 });
  await buy(page, ['91000', '0.01']);
  await told(page, /The order may exist all the same/);
  expect(await price(page).inputValue()).toBe('91000');
  // The list shows the order that was placed, though its answer was lost.
  await told(page, '91000');
  await page.waitForTimeout(1500);
  expect((await openOrders()).map((order) => order.price)).toEqual(['90000', '91000']);
});

test('a price far from the last one asks first, with the very figures that are sent', async () => {
  const page = await openForm();
  await buy(page, ['200000,5', '0,01']);
  await told(page, 'Unreasonable price');
  await told(page, '200000.5 USDT');
  await button(page, 'Cancel').last().tap();
  await page.getByText('Unreasonable price').waitFor({ state: 'detached' });
  expect(await price(page).inputValue()).toBe('200000.5');
  expect(await placedOrders()).toEqual([]);

  await button(page, 'Buy').tap();
  await button(page, 'Confirm').tap();
  await told(page, 'Created successfully.');
  expect(await placedOrders()).toMatchObject([{ price: '200000.5', amount: '0.01' }]);
});

test('a ladder of five, of which one is refused, and the end of all of them', async () => {
  const page = await openForm({ size: { width: 360, height: 640 } });
  await tab(page, 'Grid buy').tap();
  const fields = page.getByRole('textbox');
  // The sheet rises while the keyboard makes way.
  await withKeyboard(page, () => page.getByText('Arithmetic').tap());
  await expectFullyVisible(page.getByRole('radio', { name: 'Geometric' }));
  await page.getByRole('radio', { name: 'Arithmetic' }).tap();
  for (const [index, typed] of ['80000', '88000', '5', '0.002'].entries()) {
    await fields.nth(index).fill(typed);
  }
  const third = { body: '"price":"84000"', value: 12345 };
  await local('POST', 'faults', { path: CREATE_CALL, kind: 'refuse', ...third });
  await button(page, 'Buy').tap();
  await told(page, /Failed to place the order of which price is 84000/);
  await expect.poll(async () => (await openOrders()).length).toBe(4);
  await page.getByText('LIMIT (Buy BTC/USDT)').nth(3).waitFor();

  await button(page, 'Cancel all orders').tap();
  await told(page, 'Are you sure to cancel all 4 orders of BTC/USDT?');
  await button(page, 'Confirm').tap();
  await told(page, 'No orders');
  expect(await openOrders()).toEqual([]);
}, 120_000);

test("another pair's order is cancelled among all, which leaves other keys their own list", async () => {
  const page = await openForm({ account: 'more@kestrelvane.example' });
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
  await expect.poll(() => button(page, 'Cancel').count()).toBe(2);
  await button(page, 'Cancel').first().tap();
  await button(page, 'Confirm').tap();
  await expect.poll(() => button(page, 'Cancel').count()).toBe(1);
  expect(await button(page, 'Cancel all orders').count()).toBe(0);

  await openKeys();
  await button(page, /^Binance\(Spot\)/).tap();
  await buy(page, ['90000', '0.01']);
  await button(page, 'Cancel all orders').waitFor();
});

test.each([
  { name: 'dialog', limit: '90000', question: 'Do you confirm to cancel this order?' },
  { name: 'sheet', limit: '200000', question: 'Unreasonable price' },
])('a $name that asks when the sign-in ends makes way for a new one', async (asks) => {
  const page = await openForm();
  await buy(page, [asks.limit, '0.01']);
  if (asks.name === 'dialog') await button(page, 'Cancel').tap();
  await told(page, asks.question);
  for (const use of ['access', 'refresh', 'trading']) await local('POST', 'expire', { use });
  await button(page, 'Sign in').tap();
  await page.getByRole('textbox', { name: 'Input email address here' }).tap();
  expect(await page.getByText(asks.question).count()).toBe(0);
});

test('a key that has expired is told of, and nothing waits for it', async () => {
  const { page } = await open({ account: 'expired@kestrelvane.example' });
  await tab(page, 'Trade').tap();
  await tab(page, 'Manual').tap();
  const expired = page.getByRole('button', { name: /API Key has expired/ }).last();
  await expired.waitFor();
  await expect
    .poll(() =>
      page
        .getByText(/^Loading/)
        .filter({ visible: true })
        .count(),
    )
    .toBe(0);
  await expired.tap();
  await page.getByRole('button', { name: 'Update' }).waitFor();
});
