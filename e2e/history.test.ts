/*
 * Runs the history of manual orders on a simulated phone against local services. Both tests begin
 * with the same helper, which signs in the demo account and goes to manual trading. The first
 * changes a price on the server while the list is on display, then scrolls and filters it; the
 * second places an order and reaches it through a notification.
 */
import { expect, test } from 'vitest';
import { useKestrelvane } from './kestrelvane';

const { open, local } = useKestrelvane();

/**
 * A demo user with 21 finished orders (a page holds 20) and 2 open ones on the operator's own
 * exchange.
 */
const ACCOUNT = 'more@kestrelvane.example';

const openManual = async () => {
  const { page, device } = await open({ account: ACCOUNT });
  // Without the exact match, "Bot" would also find "Bot orders".
  const tab = (name: string) => page.getByRole('tab', { name, exact: true });
  const button = (name: string | RegExp) => page.getByRole('button', { name, exact: true }).last();
  await tab('Trade').tap();
  await tab('Manual').tap();
  return { page, device, tab, button };
};

test('loads two pages of finished orders while another order is filled, and filters them by pair', async () => {
  const { page, device, tab, button } = await openManual();
  await button(/\(Spot\)$/).tap();
  await button('Import API').tap();
  await page.getByText('Quilmo').first().tap();
  await page.getByText('Imported successfully').waitFor();
  await device((phone) => phone.back());

  await button('History').tap();
  const titles = page.getByText(/^\w+\/USDT\((LIMIT|MARKET)\)$/);
  await expect.poll(() => titles.count()).toBe(20);
  // If an ETH order already led the list, the check after the price change would prove nothing.
  expect(await titles.first().innerText()).not.toMatch(/^ETH/);
  await local('POST', 'price', { base: 'ETH', price: 5000 });
  await expect.poll(() => titles.first().innerText()).toBe('ETH/USDT(LIMIT)');

  // The wheel acts at the mouse position, so the pointer must be over the page first.
  await page.mouse.move(200, 600);
  // Each attempt scrolls again until 21 finished orders and the newly filled one make 22.
  await expect
    .poll(async () => {
      await page.mouse.wheel(0, 2000);
      return titles.count();
    })
    .toBe(22);
  const times = await page.getByText(/ (Filled|Placed|Cancellation) time$/).allInnerTexts();
  // The filled order shifts the others down by one, so a second page could repeat an order. A
  // repeated one would leave fewer than 22 different times.
  expect(new Set(times).size).toBe(22);

  await button('All pairs').tap();
  await page.getByRole('radio', { name: /BTC\/USDT$/ }).tap();
  await expect
    .poll(async () => new Set(await titles.allInnerTexts()))
    .toEqual(new Set(['BTC/USDT(LIMIT)', 'BTC/USDT(MARKET)']));
  await tab('Bot orders').tap();
  await page.getByText('BTC/USDT Grid Trading').first().waitFor();
});

test('opens the manual orders from a notification, even if a futures account is selected', async () => {
  const { page, device, tab, button } = await openManual();
  await page.getByRole('textbox', { name: /^Price/ }).fill('99000');
  await page.getByRole('textbox', { name: /^Quantity/ }).fill('0.01');
  await button('Buy').tap();
  await page.getByText('Created successfully.').waitFor();

  await tab('Bot').tap();
  await button('Binance(Spot)').tap();
  await page.getByText('Binance(Futures)').tap();
  await button('BTC/USDT').waitFor();
  await button('History').tap();
  // Makes sure that the futures account's history is on display before the notification arrives.
  await page.getByText('ETH/USDT Trailing Sell').waitFor();
  await device((phone) => phone.tapPush({ page: 'HistoryOrder', position: '1' }));
  await page.getByText('BTC/USDT(LIMIT)').waitFor();
});
