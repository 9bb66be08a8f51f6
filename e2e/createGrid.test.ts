import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { type PhoneOptions, useKestrelvane } from './kestrelvane';
import { expectFullyVisible } from './touch';

const { open, local } = useKestrelvane();

const ACCOUNT = 'demo@kestrelvane.example';
/**
 * The path of the requests that create a grid, as a pattern for simulated faults. The `$` excludes
 * requests for single bots, whose paths begin the same way.
 */
const CREATE_CALL = '/orders/grid_v3/$';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const investment = (page: Page) => page.getByRole('textbox', { name: /^Total investment/ });

/** Opens the form for a grid on BTC/USDT and fills it in. */
const openForm = async (size?: PhoneOptions['size']) => {
  const { page } = await open({ account: ACCOUNT, size });
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await button(page, 'Create bot (BTC/USDT)').tap();
  await button(page, /Grid Trading Bot/).tap();
  await button(page, 'Copy to manual settings').tap();
  await investment(page).fill('400');
  return page;
};

const send = async (page: Page) => {
  await button(page, 'Create').tap();
  await button(page, 'OK').tap();
};

/**
 * Taps several times in the place of a button, even if another button has replaced it meanwhile.
 */
const tapQuickly = async (page: Page, name: string, times: number) => {
  // Scroll to the button. This also waits until the button has stopped moving.
  await button(page, name).scrollIntoViewIfNeeded();
  const box = await button(page, name).boundingBox();
  if (!box) throw new Error(`${name} is not visible`);
  // Wait until a new sheet reacts to taps. It ignores them for a moment, since they may have been
  // meant for the page below.
  await page.waitForTimeout(500);
  for (let tap = 0; tap < times; tap += 1) {
    await page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 4);
    await page.waitForTimeout(80);
  }
};

/** Reads the user's grids on BTC from the server. */
const fetchGrids = async () => {
  const { bots } = (await local('GET', `orders?account=${ACCOUNT}`)) as {
    bots: { base: string; kv_order_type: string; kv_order_data: Record<string, unknown> }[];
  };
  return bots.filter(({ base, kv_order_type }) => base === 'BTC' && kv_order_type === 'grid_v3');
};
const countGrids = async () => (await fetchGrids()).length;

test('shows a message for each reason of a rejection, and keeps the inputs', async () => {
  const page = await openForm();
  const before = await countGrids();
  const inputs = await page.getByRole('textbox').evaluateAll(readValues);
  expect(inputs.filter(Boolean)).toHaveLength(4);

  for (const { fault, message, close } of [
    { fault: { value: -50005 }, message: /BTC\/USDT is now under maintenance/, close: 'OK' },
    { fault: { value: -45 }, message: /maximum number of bots on kucoin/, close: 'Cancel' },
    {
      fault: { value: -99080, data: { country: 'US' } },
      message: /Grid Trading is not available in the United States/,
      close: 'Confirm',
    },
    { fault: { value: -50004 }, message: /might cause a considerable loss/, close: 'Cancel' },
    { fault: { value: 12345, message: 'Odd' }, message: 'Unknown error code: 12345. msg: Odd' },
  ]) {
    await local('POST', 'faults', { path: CREATE_CALL, kind: 'refuse', times: 1, ...fault });
    await send(page);
    await page.getByText(message).waitFor();
    // Tap the last button with this name. The sheet with the bot's parameters has such a button,
    // too, and may still be closing.
    if (close) await button(page, close).last().tap();
    await page.getByText(message).waitFor({ state: 'detached' });
    expect(await page.getByRole('textbox').evaluateAll(readValues)).toEqual(inputs);
  }
  expect(await countGrids()).toBe(before);
});

const readValues = (fields: Element[]) => fields.map((field) => (field as HTMLInputElement).value);

test('creates the bot with the confirmed values, even if the price moves meanwhile', async () => {
  const page = await openForm({ width: 360, height: 640 });
  await button(page, 'Create').tap();
  await expectFullyVisible(page.getByText('400 USDT', { exact: true }));
  const range = page.getByText(/^[\d.]+-[\d.]+$/).last();
  const [bottom, top] = (await range.innerText()).split('-').map(Number);
  await local('POST', 'price', { base: 'BTC', price: 90_000 });
  await page.waitForTimeout(1000);
  await button(page, 'OK').tap();
  await page.getByText('Created successfully.').waitFor();
  const created = (await fetchGrids()).map(({ kv_order_data: grid }) =>
    [grid.bottom, grid.top, grid.quote_total_investment].map(Number),
  );
  expect(created).toContainEqual([bottom, top, 400]);
});

test('creates one bot for five quick taps on each button', async () => {
  const page = await openForm();
  const before = await countGrids();
  await local('POST', 'faults', { path: CREATE_CALL, kind: 'delay', value: 300 });
  for (const name of ['Create', 'OK']) await tapQuickly(page, name, 5);
  await page.getByText('Created successfully.').waitFor();
  await page.waitForTimeout(1000);
  expect(await countGrids()).toBe(before + 1);
});

test('says that the bot may exist when the response is lost, and sends no second request', async () => {
  const page = await openForm();
  const before = await countGrids();
  await local('POST', 'faults', { path: CREATE_CALL, kind: 'lost', times: 1 });
  await send(page);
  await page.getByText(/The order may exist all the same/).waitFor();
  expect(await investment(page).inputValue()).toBe('400');
  await page.waitForTimeout(2000);
  expect(await countGrids()).toBe(before + 1);
});

test('creates a bot on a pair without a market maker after a warning', async () => {
  await local('POST', 'pair', { base: 'BTC', quote: 'USDT', state: 1 });
  const page = await openForm();
  const before = await countGrids();
  await send(page);
  await page.getByText(/might cause a considerable loss/).waitFor();
  await button(page, 'Create').last().tap();
  await page.getByText('Created successfully.').waitFor();
  expect(await countGrids()).toBe(before + 1);
});

test('does not accept a warning that appears under a quickly tapping finger', async () => {
  await local('POST', 'pair', { base: 'BTC', quote: 'USDT', state: 1 });
  // Use a small screen: there, the button of the warning appears where the OK button was.
  const page = await openForm({ width: 360, height: 640 });
  const before = await countGrids();
  await button(page, 'Create').tap();
  await tapQuickly(page, 'OK', 10);
  const warning = page.getByText(/might cause a considerable loss/);
  await warning.waitFor();
  await page.waitForTimeout(1000);
  expect(await warning.isVisible()).toBe(true);
  expect(await countGrids()).toBe(before);
});
