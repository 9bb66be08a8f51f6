/*
 * Operates running bots through their detail and margin pages while connections are cut or
 * responses get lost, and checks the outcome in the server's records. The first test takes a SOL
 * grid from its details through a new stop-loss price and a release of profit to its end. The
 * second adds margin to a leveraged grid several times and withdraws it. Both are chains of steps
 * in which later checks build on earlier ones, such as the growing list of transfers. Faults are
 * set up through `local` just before the action that they should hit.
 */
import type { Locator, Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { useKestrelvane } from './kestrelvane';
import { dragMouse, findTouchPoint } from './touch';

const { open, local } = useKestrelvane();

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });

interface BotRecord {
  kv_order_id: string;
  base: string;
  kv_order_type: string;
  stage: string;
  kv_order_data: { loss_stop: string | null };
  transfer_record: { type: string; status: string }[] | null;
}

interface BotQuery {
  account: string;
  type: string;
  coin: string;
}

/** Reads the first running bot of this type and coin from the server. */
const fetchRunningBot = async ({ account, type, coin }: BotQuery) => {
  const { bots } = (await local('GET', `orders?account=${account}`)) as { bots: BotRecord[] };
  // The result is undefined when no running bot matches. The first test relies on this to see that
  // its grid has stopped.
  return bots.find(
    ({ base, kv_order_type, stage }) =>
      base === coin && kv_order_type === type && stage === 'running',
  );
};

const tapTwice = async (page: Page, name: string) => {
  // Scroll to the button. This also waits until the button has stopped moving.
  await button(page, name).scrollIntoViewIfNeeded();
  const box = await button(page, name).boundingBox();
  if (!box) throw new Error(`${name} is not visible`);
  // Wait until a new sheet reacts to taps. It ignores them for a moment, since they may have been
  // meant for the page below.
  await page.waitForTimeout(500);
  // The position is measured once, so the second tap lands in the same place even if the first one
  // has disabled or replaced the button.
  for (let tap = 0; tap < 2; tap += 1) {
    await page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2);
  }
};

test('shows the details of a grid, sets its stop-loss price, releases its profit once and stops it', async () => {
  const account = 'demo@kestrelvane.example';
  const fetchSolGrid = () => fetchRunningBot({ account, type: 'grid_v3', coin: 'SOL' });
  const { page, device } = await open({ account });
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await page.getByText('SOL/USDT Grid Trading').waitFor();

  // This takes the first card in the list, so the SOL grid must be at the top.
  await button(page, 'Details').first().tap();
  await page.getByText('Only the orders close to the current price are placed').waitFor();
  // The fault comes before the cut of the open sockets. In the opposite order, the app could
  // reconnect in between and the hint might not appear.
  await local('POST', 'faults', { path: '/stream/v2', kind: 'cut' });
  await local('POST', 'sockets/cut', { path: '/stream/v2' });
  const staleHint = page.getByText(/^Current Price: [\d.]+ \(Network error\)$/);
  await staleHint.waitFor();
  await local('DELETE', 'faults');
  await staleHint.waitFor({ state: 'detached' });
  await page.getByRole('tab', { name: 'Transactions' }).tap();
  await page.getByText(/^#\d/).first().tap();
  await page.getByText('SELL SOL', { exact: true }).waitFor();

  await page.getByRole('tab', { name: 'Parameters' }).tap();
  await button(page, /^Stop loss price/).tap();
  const priceField = page.getByRole('textbox');
  await priceField.fill('999');
  // A mouse that marks the price doesn't drag the sheet down.
  const place = await findTouchPoint(priceField);
  await dragMouse(priceField, { x: -60, y: 100 }, async () =>
    expect(await findTouchPoint(priceField)).toEqual(place),
  );
  await button(page, 'Confirm').tap();
  await page.getByText('Stop loss price should be smaller than the current price').waitFor();
  await button(page, 'OK').tap();
  // The decimal comma must arrive as a point, both on the button and in the stored '100.5'.
  await priceField.fill('100,5');
  await button(page, 'Confirm').tap();
  await page.getByText('Modified successfully.').waitFor();
  await button(page, 'Stop loss price 100.5').waitFor();
  expect((await fetchSolGrid())?.kv_order_data.loss_stop).toBe('100.5');
  await priceField.waitFor({ state: 'detached' });

  // Open another bot by a notification. This must close the open sheet of the first bot.
  await button(page, 'Stop loss price 100.5').tap();
  await priceField.waitFor();
  const otherBot = await fetchRunningBot({ account, type: 'grid_v3', coin: 'BTC' });
  const push = {
    page: 'gridProDetail',
    orderId: otherBot?.kv_order_id ?? '',
    orderType: 'grid_v3',
  };
  // The function runs in the browser and can't see variables of the test, so the data is passed as
  // an argument.
  await page.evaluate((data) => window.kestrelvaneDevice.tapPush(data), push);
  await page.getByText(/BTC\/USDT = /).waitFor();
  await page.getByRole('tab', { name: 'Parameters' }).tap();
  // The SOL grid has 100.5 here by now, so 'Not Set' shows that the page has changed to the BTC
  // grid.
  await button(page, 'Stop loss price Not Set').waitFor();

  await device((phone) => phone.back());
  await button(page, 'Release profit').tap();
  await button(page, 'Just this bot').tap();
  await page
    .getByText(/^\d+\.\d+ USDT$/)
    .first()
    .waitFor();
  await local('POST', 'faults', { path: '/transfer/$', kind: 'lost', times: 1 });
  await tapTwice(page, 'Release all');
  await page.getByText(/server has not answered/).waitFor();
  // The array must have exactly one element: the double tap released the profit once, although the
  // app got no answer.
  await expect
    .poll(async () => (await fetchSolGrid())?.transfer_record)
    .toMatchObject([{ type: 'profit', status: 'success' }]);
  await button(page, 'Cancel').tap();

  await button(page, 'Details').first().tap();
  await page.getByRole('tab', { name: 'Parameters' }).tap();
  await button(page, 'Stop bot').tap();
  await button(page, 'Confirm').tap();
  // Wait for the list to show the card first. Otherwise the check for its disappearance could pass
  // before the list is there at all.
  await page.getByText('SOL/USDT Grid Trading').waitFor();
  await expect.poll(fetchSolGrid).toBe(undefined);
  await page.getByText('SOL/USDT Grid Trading').waitFor({ state: 'detached' });
});

test('adds margin once for each press, even if a response is lost, and withdraws it again', async () => {
  const account = 'more@kestrelvane.example';
  const fetchTransferStatuses = async () => {
    const bot = await fetchRunningBot({ account, type: 'leverage_grid', coin: 'SOL' });
    return bot?.transfer_record?.map(({ status }) => status);
  };
  const { page } = await open({ account, size: { width: 360, height: 640 } });
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await button(page, 'Details').first().waitFor();
  // Wheel events go to whatever is under the mouse, so move it over the list, to the middle of the
  // 360 pixels.
  await page.mouse.move(180, 400);
  const card = page.getByText('SOL/USDT Leveraged Grid');
  const topOf = async (part: Locator) =>
    (await part.isVisible()) ? ((await part.boundingBox())?.y ?? Number.NaN) : Number.NaN;
  // While the card is not visible, its top is NaN and the comparison is false, so the negation
  // keeps scrolling. A condition of `>= 150` would end the loop at once.
  while (!((await topOf(card)) < 150)) {
    await page.mouse.wheel(0, 100);
    await page.waitForTimeout(50);
  }
  const cardTop = await topOf(card);
  for (const margin of await button(page, 'Margin management').all()) {
    // Buttons above the title belong to earlier cards. With the title at 120, a button at -40 is
    // skipped and one at 300 is tapped.
    if ((await topOf(margin)) < cardTop) continue;
    await margin.tap();
    break;
  }

  // Cut the account's stream as well, so that the app can't learn the outcome of the transfer from
  // there. The message must still be visible after the server has recorded the success.
  await local('POST', 'faults', { path: '/account-stream/user', kind: 'cut' });
  await local('POST', 'sockets/cut', { path: '/account-stream/user' });
  const amountField = page.getByRole('textbox');
  await local('POST', 'faults', { path: '/transfer/$', kind: 'lost', times: 1 });
  await amountField.fill('20.5');
  await tapTwice(page, 'Add now');
  await page.getByText(/server has not answered/).waitFor();
  await expect.poll(fetchTransferStatuses).toEqual(['success']);
  expect(await page.getByText(/server has not answered/).isVisible()).toBe(true);
  // The field still holds 20.5, and this new press counts as a second transfer, not as a
  // repetition of the unanswered one.
  await tapTwice(page, 'Add now');
  await page.getByText('Added successfully').waitFor();
  expect(await amountField.inputValue()).toBe('');
  expect(await fetchTransferStatuses()).toEqual(['success', 'success']);

  // Sends a request twice, as browsers sometimes do by themselves. The app then gets only the
  // second response.
  const sendTwice = async (route: Route) => {
    // The response to this first request is dropped here; `continue` then sends the same request
    // again.
    await route.fetch();
    await route.continue();
  };
  await page.route(({ pathname }) => pathname.endsWith('/transfer/'), sendTwice, { times: 1 });
  await amountField.fill('20');
  await tapTwice(page, 'Add now');
  await page.getByText(/may already have gone through/).waitFor();
  // There are three entries, not four: the server has carried out the duplicated request once.
  await expect.poll(fetchTransferStatuses).toEqual(['success', 'success', 'success']);

  await page.getByText('Withdraw margin').tap();
  // The three additions make 20.5 + 20.5 + 20 = 61, so a transfer counted twice or lost would
  // change this label.
  await button(page, /Withdrawable margin 61/).tap();
  await button(page, 'Withdraw now').tap();
  await page.getByText('Withdrawn successfully').waitFor();
  // The withdrawal is recorded in the same list as the additions, hence the fourth entry.
  expect(await fetchTransferStatuses()).toEqual(['success', 'success', 'success', 'success']);

  // Cut the live prices. The page must say that the distance to liquidation now depends on an old
  // price.
  await local('POST', 'faults', { path: '/stream/v2', kind: 'cut' });
  await local('POST', 'sockets/cut', { path: '/stream/v2' });
  await page.getByText(/^Current Price: [\d.]+ \(Network error\)$/).waitFor();
});
