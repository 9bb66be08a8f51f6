/*
 * Tests bots whose state depends on price and time, which the tests control themselves.
 * `openWithNewBot` connects to the service behind the app, sets the price, creates the bot as
 * another device and then opens the app. After that, each test moves price or clock and waits
 * until the cards show the effect. Times are in seconds.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { connectTrading } from '../services/__fixtures__/trader';
import { useKestrelvane } from './kestrelvane';

const ACCOUNT = 'demo@kestrelvane.example';

const kestrelvane = useKestrelvane();

interface NewBot {
  path: string;
  type: string;
  base: string;
  /** The price of the coin when the bot is created. */
  price: number;
  data: object;
}

/** Creates a bot on another device, and opens the app with this bot at the top of the list. */
async function openWithNewBot({ path, type, base, price, data }: NewBot) {
  // The app's own address supplies the port, so price and clock belong to the same service that
  // the opened app uses.
  const trading = await connectTrading({ port: Number(new URL(kestrelvane.address()).port) });
  const otherDevice = await trading.trader(ACCOUNT, 'quilmo.v2');
  await trading.setPrice(base, price);
  // Stops here if the bot was refused, rather than later with a card that doesn't appear.
  expect(await otherDevice.create(path, type, base, data)).toMatchObject({ code: 0 });
  await trading.advanceTime(5);
  const phone = await kestrelvane.open({ account: ACCOUNT });
  await phone.page.getByRole('tab', { name: 'Trade' }).tap();
  return { ...phone, ...trading };
}

/** Finds the row with this title, on the first card that has such a row. */
const cardRow = (page: Page, title: string) =>
  page.getByText(title, { exact: true }).first().locator('xpath=../../..');

it('shows how a trailing bot follows the price and sells, and takes its profit once', async () => {
  const { page, setPrice, advanceTime } = await openWithNewBot({
    path: '/orders/:type/',
    type: 'smart_trade',
    base: 'ETH',
    price: 2900,
    data: {
      smart_type: 'smart_trade_sell_only',
      buy: '0',
      loss_stop: '0',
      trigger: '3000',
      amount: '1',
      trailing_percentage: '0.05',
    },
  });
  const card = page.getByText('ETH/USDT Trailing Sell');
  await card.waitFor();
  const highest = cardRow(page, 'Highest price hit');
  // The price of 2900 is still below the trigger of 3000, so the bot has no highest price yet.
  await highest.getByText('--').waitFor();
  await setPrice('ETH', 3400);
  await highest.getByText(/^3400/).waitFor();
  // 5% below the highest price: 3400 × 0.95 = 3230.
  await cardRow(page, 'Est sell price').getByText(/^3230/).waitFor();
  // 3200 is below 3230, so the bot sells and its card leaves the list.
  await setPrice('ETH', 3200);
  await advanceTime(5);
  await card.waitFor({ state: 'detached' });

  const takeProfitRequests: unknown[] = [];
  // Recording starts before the history is opened, so that a request sent without a press would be
  // noticed too.
  page.on('request', (request) => {
    if (request.url().includes('/order/take_profit'))
      takeProfitRequests.push(request.postDataJSON());
  });
  await page.getByRole('button', { name: 'History' }).first().tap();
  // The profit of 200 USDT minus the fee of the sale.
  await page.getByText('+198.4(+6.61%)').last().waitFor();
  const takeProfitButton = page.getByRole('button', { name: 'Take the profit' });
  await takeProfitButton.evaluate((button: HTMLElement) => {
    // All three clicks happen before the page can react to a response. The list at the end has to
    // hold a single request nevertheless.
    for (let press = 0; press < 3; press += 1) button.click();
  });
  const celebration = page.getByText('+198.4 USDT');
  await celebration.waitFor();
  // Close the message about the profit by two quick taps. The second one must not press the back
  // button below.
  for (let press = 0; press < 2; press += 1) await page.touchscreen.tap(28, 22);
  await celebration.waitFor({ state: 'detached' });
  await takeProfitButton.waitFor({ state: 'detached' });
  // The button is gone, but the history still shows the profit: 198.4 of 3000 is 6.61%.
  await page.getByText('+198.4(+6.61%)').waitFor();
  expect(takeProfitRequests).toEqual([{ kv_order_id: expect.any(String) }]);
});

it('shows the countdown and the purchases of a DCA bot, and why the bot stopped', async () => {
  const { page, device, advanceTime } = await openWithNewBot({
    path: '/order/create',
    type: 'aip',
    base: 'BTC',
    price: 90_000,
    data: { per_volume: 5000, interval: 3600, side: 'buy' },
  });
  await page.getByText('BTC/USDT DCA').waitFor();
  // The hour began five seconds before the app was opened, so the countdown starts just below
  // 00:59:55. The pattern leaves a slow machine almost ten minutes.
  await page.getByText(/^00:5\d:\d\d left to invest another 5000 USDT of BTC$/).waitFor();
  await cardRow(page, 'Average buy price')
    .getByText(/^90\d{3}\./)
    .waitFor();
  await advanceTime(3600);
  // The bot bought for 5000 at its creation and again after the first hour.
  await cardRow(page, 'Investment').getByText('10,000').waitFor();

  await page.getByRole('button', { name: 'Details' }).first().tap();
  await page.getByText('DCA details').waitFor();
  // One line for each of the two purchases. The pattern has to match the whole text, so longer
  // texts with this price don't count.
  await expect.poll(() => page.getByText(/^90000$/).count()).toBe(2);
  await device((phone) => phone.back());

  // A third purchase falls due, but after spending 10,000 the account has less than another 5000
  // left.
  await advanceTime(3600);
  await page.getByText(/Your balance was not enough/).waitFor();
  await page.getByRole('button', { name: 'Delete' }).tap();
  await page.getByRole('button', { name: 'Confirm' }).tap();
  await page.getByText('BTC/USDT DCA').waitFor({ state: 'detached' });
});

it('recovers a stopped bot as soon as the balance is sufficient', async () => {
  const week = 604_800;
  const { page, advanceTime, setPrice, trader } = await openWithNewBot({
    path: '/order/create',
    type: 'aip',
    base: 'ETH',
    price: 3000,
    data: { per_volume: 12_000, interval: week, side: 'buy' },
  });
  await page.getByText('ETH/USDT DCA').waitFor();
  // The first purchase of 12,000 has used up so much that the second one fails and the bot stops.
  await advanceTime(week);
  const recover = page.getByRole('button', { name: 'Recover' });
  await recover.tap();
  await page.getByText('Your balance is not enough for one week').waitFor();

  // At this price, the sale of 0.1 BTC below brings about 20,000 USDT, enough for the 12,000 of
  // one week.
  await setPrice('BTC', 200_000);
  const otherDevice = await trader(ACCOUNT, 'quilmo.v2');
  // The sale is made outside the app, which stays open without a reload. The next tap on the same
  // button has to take the new balance into account.
  await otherDevice.v2('POST', '/apis/eapi/v1/quilmo.v2/spot/private/order/', '', {
    exchange: 'quilmo.v2',
    symbol: 'BTC/USDT',
    base: 'BTC',
    quote: 'USDT',
    side: 'sell',
    type: 'market',
    amount: '0.1',
  });
  await recover.tap();
  await page.getByText('Recovered successfully').waitFor();
});
