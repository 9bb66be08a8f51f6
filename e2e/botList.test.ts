/*
 * Runs the list of bots on the Trade tab against local services that the tests steer through
 * kestrelvane.local. Each test opens the app for the same demo account with openBots, and some
 * also connect a second device, which reads the server's bots and cancels them. The tests create
 * bots, break requests or push messages, and then count cards or requests to see how the list
 * reacted. The expected numbers hold only if each test starts with the account's four bots, of
 * which one is a BTC bot.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { connectTrading } from '../services/__fixtures__/trader';
import { useKestrelvane } from './kestrelvane';
import { drag, readScrollTop, watchPlaceOf } from './touch';

const ACCOUNT = 'demo@kestrelvane.example';

const kestrelvane = useKestrelvane();

/**
 * Returns right after the tap on the tab, without waiting for a card. Callers wait for what they
 * need, because one test opens the list while its service fails and no card can appear.
 */
async function openBots() {
  const phone = await kestrelvane.open({ account: ACCOUNT });
  await phone.page.getByRole('tab', { name: 'Trade' }).tap();
  return phone;
}

/** Signs the user in on another device, which then can create and stop bots. */
const connectOtherDevice = async () => {
  // Takes the port from the address of the running services, so that the other device talks to the
  // same server as the page.
  const trading = await connectTrading({ port: Number(new URL(kestrelvane.address()).port) });
  return { ...trading, otherDevice: await trading.trader(ACCOUNT, 'quilmo.v2') };
};

/**
 * Can match several cards, since the bots that the tests create are BTC bots too. Hence the calls
 * of first() and count() below.
 */
const cardOf = (page: Page, coin: string) => page.getByText(`${coin}/USDT Grid Trading`);

it('lists every bot of all keys once, and later reloads only the first and the visible page', async () => {
  await kestrelvane.local('POST', 'grids', { account: ACCOUNT, count: 41 });
  const { page } = await openBots();
  await cardOf(page, 'BTC').first().waitFor();
  // Wheel events go to whatever is under the mouse, so the mouse must be over the list before the
  // loop turns the wheel.
  await page.mouse.move(195, 400);
  const creationTimes = new Set<string>();
  const end = page.getByText('No more data.');
  // An element counts as visible even when it is below the visible part of the page. The limit for
  // its position makes the loop go on until the end of the list has really been scrolled into
  // view.
  const isAtEnd = async () => (await end.isVisible()) && ((await end.boundingBox())?.y ?? 0) < 750;
  while (!(await isAtEnd())) {
    await page.mouse.wheel(0, 500);
    await page.waitForTimeout(100);
    // Reads the cards in each round, so that a card also counts if the list has dropped it from
    // the page by the end. The set absorbs those that are read repeatedly.
    for (const age of await page.getByText(/created\)$/).allInnerTexts()) {
      // Removes everything up to the last bracket, because the running time in front of it can
      // change between two rounds. What is left must differ from bot to bot for the count to be
      // right.
      creationTimes.add(age.replace(/^.*\(/, ''));
    }
  }
  // The 41 bots created above and the 4 that the account had before.
  expect(creationTimes.size).toBe(45);

  // When the user returns, the list reloads its first page and the visible one, here the last.
  const pages: (string | null)[] = [];
  // Listens only from here on, so that the pages requested while scrolling don't count.
  page.on('request', (request) => {
    const url = new URL(request.url());
    // The first page is requested without a token, for which get returns null. A later page has a
    // string.
    if (url.pathname.endsWith('/orders/v2/')) pages.push(url.searchParams.get('page_token'));
  });
  await page.getByRole('tab', { name: 'Account' }).tap();
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await expect.poll(async () => pages.length).toBe(2);
  expect(pages).toEqual([null, expect.any(String)]);
});

it('shows the same bots as the server after a lost connection', async () => {
  const { page } = await openBots();
  const { otherDevice, advanceTime } = await connectOtherDevice();
  await cardOf(page, 'XRP').waitFor();

  // The fault must come before the cut of the open connection. The other way round, the app could
  // reconnect in between and receive the changes after all.
  await kestrelvane.local('POST', 'faults', { path: '/account-stream/user', kind: 'cut' });
  await kestrelvane.local('POST', 'sockets/cut', { path: '/account-stream/user' });
  const { bots } = await otherDevice.fetchServerState();
  const xrp = bots.find((bot: { base: string }) => bot.base === 'XRP').kv_order_id;
  await otherDevice.bots('POST', `/orders/grid_v3/${xrp}/cancel/`, { kv_order_id: xrp });
  await advanceTime(20);
  // Create a bot while the connection is lost: the app receives no push about it.
  await kestrelvane.local('POST', 'grids', { account: ACCOUNT, count: 1 });
  // Still the four old cards, including the stopped XRP bot and without the new one. This proves
  // that the app has missed both changes, so that the checks below can't pass by a push.
  expect(await page.getByText(/created\)$/).count()).toBe(4);

  // From here on the app can connect again. The test does nothing else, so the app itself must
  // notice that its list is outdated.
  await kestrelvane.local('DELETE', 'faults');
  await cardOf(page, 'XRP').waitFor({ state: 'detached' });
  await expect.poll(() => cardOf(page, 'BTC').count()).toBe(2);
});

it('shows a spinner while the service fails, and the bots as soon as it works again', async () => {
  // Set before the app opens, so that even the first request for the list fails.
  await kestrelvane.local('POST', 'faults', { path: '/orders/v2/', kind: 'error' });
  const { page } = await openBots();
  await page.getByText('My bots').waitFor();
  await page.getByRole('progressbar').first().waitFor();
  // Nothing is tapped after this, so the SOL card can only come from a new attempt of the app.
  await kestrelvane.local('DELETE', 'faults');
  await cardOf(page, 'SOL').waitFor();

  await kestrelvane.local('POST', 'grids', { account: ACCOUNT, count: 1 });
  // Pulls the list down by 500 pixels to refresh it. The test has sent no push about the new bot,
  // so its card shows that the list was reloaded.
  await drag(page, { x: 195, y: 180 }, { x: 195, y: 680 });
  await expect.poll(() => cardOf(page, 'BTC').count()).toBe(2);
});

it('reloads the price line and the charts of the cards with the list', async () => {
  const { page } = await openBots();
  const requestedUrls: string[] = [];
  page.on('request', (request) => requestedUrls.push(request.url()));
  // Counts all matching requests since the page was opened. A reload therefore shows as a number
  // that is higher than before.
  const countRequests = (call: RegExp) => requestedUrls.filter((url) => call.test(url)).length;
  const calls = [/query_merge_candle_data/, /history_chart/];
  await page.getByText('Transactions').first().waitFor();
  // The charts load after the cards. Without this wait, their first requests could be taken for
  // the reload.
  await expect.poll(async () => countRequests(/history_chart/)).toBeGreaterThan(0);

  const before = calls.map(countRequests);
  await drag(page, { x: 195, y: 180 }, { x: 195, y: 680 });
  for (const [index, call] of calls.entries()) {
    await expect.poll(async () => countRequests(call)).toBeGreaterThan(before[index] ?? 0);
  }
});

it('adds a bot that is created on another device, and removes a bot that is stopped there', async () => {
  const { page } = await openBots();
  const { otherDevice, advanceTime } = await connectOtherDevice();
  await cardOf(page, 'SOL').waitFor();
  await kestrelvane.local('POST', 'grids', { account: ACCOUNT, count: 1 });
  const { bots } = await otherDevice.fetchServerState();
  // Relies on the server listing the newest bot last.
  const data = bots.at(-1);
  // Creating the bot is followed by an explicit push with the server's own data, as the app would
  // receive it from a bot created elsewhere.
  await kestrelvane.local('POST', 'push', { account: ACCOUNT, channel: 'kv_order', data });
  await expect.poll(() => cardOf(page, 'BTC').count()).toBe(2);

  const id = data.kv_order_id;
  await otherDevice.bots('POST', `/orders/grid_v3/${id}/cancel/`, { kv_order_id: id });
  await advanceTime(20);
  await expect.poll(() => cardOf(page, 'BTC').count()).toBe(1);
});

it('reloads when the user returns from another tab, but not from the details of a bot', async () => {
  const { page, device } = await openBots();
  const { otherDevice } = await connectOtherDevice();
  await cardOf(page, 'SOL').waitFor();
  // Push a bot to the app that the server doesn't know. Its card disappears only when the list
  // reloads.
  const { bots } = await otherDevice.fetchServerState();
  // The copy has all the fields that a card needs, but an ID of its own, so that the app adds it
  // as a fifth bot instead of updating the first.
  const data = { ...bots[0], kv_order_id: 'none', create_time: Date.now() };
  await kestrelvane.local('POST', 'push', { account: ACCOUNT, channel: 'kv_order', data });
  const countCards = () => page.getByText(/created\)$/).count();
  await expect.poll(countCards).toBe(5);

  await page.getByRole('button', { name: 'Details' }).first().tap();
  // The details must cover the list before the step back, or the next wait would succeed at once.
  await cardOf(page, 'SOL').waitFor({ state: 'hidden' });
  await device((phone) => phone.back());
  await cardOf(page, 'SOL').waitFor();
  // Five cards include the one unknown to the server, so the list was not reloaded on the way
  // back.
  expect(await countCards()).toBe(5);

  await page.getByRole('tab', { name: 'Account' }).tap();
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await expect.poll(countCards).toBe(4);
});

it('updates a card that scrolled into view just before another page covered it', async () => {
  const { page, device } = await openBots();
  const xrp = cardOf(page, 'XRP');
  await xrp.waitFor();
  await page
    .getByText(/^Running/)
    .first()
    .waitFor();
  // Scrolls and clicks within the page, just one frame apart. Separate commands of the test driver
  // would leave the list more time to update the card.
  await page
    .getByRole('button', { name: 'Details' })
    .first()
    .evaluate(async (details) => {
      let list = details.parentElement;
      // Climbs to the first ancestor that can scroll by 700 pixels. With a height of 750, for
      // instance, its content must be at least 1450 high.
      while (list && list.scrollHeight < list.clientHeight + 700) list = list.parentElement;
      if (list) list.scrollTop = 700;
      // The browser reports a scroll before it runs the callbacks of a frame, so the list knows of
      // the scroll when the click follows.
      await new Promise((resolve) => requestAnimationFrame(resolve));
      (details as HTMLElement).click();
    });
  await xrp.waitFor({ state: 'hidden' });
  // Wait until the list has reported its scroll position, which it does with a delay.
  await page.waitForTimeout(300);
  await device((phone) => phone.back());
  // The first element after the XRP title, in document order, that contains the age. It belongs to
  // the same card as long as the age stands below the title.
  const age = xrp.locator('xpath=following::*[contains(., "created)")][1]');
  await expect.poll(() => age.innerText()).toMatch(/^Running/);
});

it('shows the bots again after a press during a long scroll', async () => {
  // Makes the list long enough to be scrolled by 12,000 pixels.
  await kestrelvane.local('POST', 'grids', { account: ACCOUNT, count: 30 });
  const { page, device } = await openBots();
  await cardOf(page, 'BTC').first().waitFor();
  await page.mouse.move(195, 400);
  while ((await readScrollTop(page)) < 12_000) {
    await page.mouse.wheel(0, 1000);
    await page.waitForTimeout(100);
  }
  const heading = page.getByRole('heading', { name: 'Details' });
  await page
    .getByRole('button', { name: 'Details' })
    .last()
    .evaluate((details: HTMLElement) => {
      let list = details.parentElement;
      // The list is the nearest ancestor that has been scrolled, as the loop above has moved it by
      // at least 12,000 pixels.
      while (list && list.scrollTop === 0) list = list.parentElement;
      if (list) list.scrollTop = 5000;
      // Open the page before the browser reports the new scroll position.
      details.click();
    });
  await heading.waitFor();
  // Wait until the list has reported its scroll position, which it does with a delay.
  await page.waitForTimeout(300);
  await device((phone) => phone.back());
  await heading.waitFor({ state: 'detached' });
  // Counts only ages that are entirely within the window. Cards that exist in the page but lie
  // outside of it would leave the user with an empty screen.
  const countVisibleCards = () =>
    page
      .getByText(/created\)$/)
      .evaluateAll(
        (ages) =>
          ages
            .map((age) => age.getBoundingClientRect())
            .filter(({ top, bottom }) => top > 0 && bottom < innerHeight).length,
      );
  await expect.poll(countVisibleCards).toBeGreaterThan(0);
  // Exactly the position that was set just before the click, not the one that the list had
  // reported earlier.
  expect(await readScrollTop(page)).toBe(5000);
});

it('shows only bots of the exchange that the user filters for', async () => {
  const { page } = await openBots();
  const { otherDevice } = await connectOtherDevice();
  const countCards = () => page.getByText(/created\)$/).count();
  await expect.poll(countCards).toBe(4);
  await page.getByRole('button', { name: /^My bots/ }).tap();
  await page.getByRole('radio', { name: 'Kucoin' }).tap();
  await page.getByRole('button', { name: 'Confirm' }).tap();
  await expect.poll(countCards).toBe(2);

  const { bots } = await otherDevice.fetchServerState();
  // A bot that doesn't match the filter. Its push must not add a card.
  const data = bots.find((bot: { exchange: string }) => bot.exchange === 'quilmo.v2');
  await kestrelvane.local('POST', 'push', { account: ACCOUNT, channel: 'kv_order', data });
  const ethBot = bots.find((bot: { base: string }) => bot.base === 'ETH');
  // Copies the nested object as well, so that setting its status leaves the bot in the server's
  // answer unchanged.
  const stopped = { ...ethBot, status: 'canceled', kv_order_data: { ...ethBot.kv_order_data } };
  stopped.kv_order_data.status = 'canceled';
  await kestrelvane.local('POST', 'push', {
    account: ACCOUNT,
    channel: 'kv_order',
    data: stopped,
  });
  // One of the two cards goes with the ETH bot. If the first push had added a card, the count
  // would stay at 2.
  await expect.poll(countCards).toBe(1);
});

it('does not press the tabs below a sheet by the second of two quick taps', async () => {
  const { page } = await openBots();
  for (const name of ['Cancel', 'Confirm']) {
    await page.getByRole('button', { name: /^My bots/ }).tap();
    const lowest = page.getByRole('button', { name }).last();
    // A trial waits until the button can be tapped and has stopped moving, but doesn't tap. The
    // position read next is thus the final one.
    await lowest.tap({ trial: true });
    const box = await lowest.boundingBox();
    if (!box) throw new Error(`${name} is not visible`);
    // Taps a point rather than the button, 4 pixels above its lower edge. A tap on the locator
    // would wait for the button, and could not hit the tabs once the sheet is gone.
    const tap = () => page.touchscreen.tap(box.x + box.width / 2, box.y + box.height - 4);
    await tap();
    await page.waitForTimeout(100);
    await tap();
    await page.getByRole('heading', { name: 'Filter' }).waitFor({ state: 'detached' });
    await page.getByRole('tab', { name: 'Trade', selected: true }).waitFor();
  }
});

/**
 * Clicks a button five times at once. Taps of the test driver would be too slow on a busy machine.
 */
const pressQuickly = (button: Locator) =>
  button.evaluate((element: HTMLElement) => {
    // All presses happen in one go, before the page can react to the first one in a later task.
    for (let press = 0; press < 5; press += 1) element.click();
  });

/**
 * Is looked up anew at each use. After a bot has gone, the same call finds the button of the next
 * one.
 */
const stopButton = (page: Page) => page.getByRole('button', { name: /^Stop: / }).first();
const confirmButton = (page: Page) => page.getByRole('button', { name: 'Confirm' }).last();

/** Collects the bodies of all requests to stop a bot that the page sends from now on. */
const recordCancelRequests = (page: Page) => {
  // The caller gets this array while it is still empty, and the listener fills it later. It must
  // be requested before the button is pressed.
  const cancelRequests: unknown[] = [];
  page.on('request', (request) => {
    if (request.url().includes('/cancel/')) cancelRequests.push(request.postDataJSON());
  });
  return cancelRequests;
};

it('does not open the next bot by a tap on the button of one that has just ended', async () => {
  const { page } = await openBots();
  const { otherDevice, advanceTime } = await connectOtherDevice();
  const details = page.getByRole('button', { name: 'Details' }).first();
  // Must start while the bot still runs, since the list moves up as soon as the bot has ended.
  const findPressedButton = await watchPlaceOf(details);
  const { bots } = await otherDevice.fetchServerState();
  const sol = bots.find((bot: { base: string }) => bot.base === 'SOL').kv_order_id;
  await otherDevice.bots('POST', `/orders/grid_v3/${sol}/cancel/`, { kv_order_id: sol });
  await advanceTime(20);
  expect(await findPressedButton()).toBe('');
  // By now the first button belongs to another bot. A later tap must work again, so taps may be
  // ignored only for a while.
  await details.tap();
  await page.getByRole('heading', { name: 'Details' }).waitFor();
});

it('sends the request to stop a bot once, even if the response is lost', async () => {
  const { page } = await openBots();
  const cancelRequests = recordCancelRequests(page);
  await kestrelvane.local('POST', 'faults', { path: '/cancel/', kind: 'lost' });
  await stopButton(page).tap();
  await page.getByText('Please Sell').tap();
  await confirmButton(page).tap();
  await page.getByText(/server has not answered/).waitFor();
  // The card goes although the app got no response, so the request did reach the server.
  await cardOf(page, 'SOL').waitFor({ state: 'detached' });
  expect(cancelRequests).toHaveLength(1);
});

it('stops a bot once, however often the buttons are pressed', async () => {
  const { page } = await openBots();
  const cancelRequests = recordCancelRequests(page);
  await stopButton(page).waitFor();
  await pressQuickly(stopButton(page));
  // The tap fails if several elements match, so five presses must not have opened more than one
  // dialog.
  await page.getByText("Don't Sell").tap();
  await pressQuickly(confirmButton(page));
  await page.getByText('The bot is being stopped').waitFor();
  await cardOf(page, 'SOL').waitFor({ state: 'detached' });
  // Compares the whole list: a second request would fail the test, as would a request to sell.
  expect(cancelRequests).toEqual([
    { convert_into_earn_coin: false, kv_order_id: expect.any(String) },
  ]);

  // When the user stops another bot, the option that was chosen last must be preselected.
  await stopButton(page).tap();
  await page.getByRole('radio', { name: "Don't Sell", checked: true }).waitFor();
});

it('warns before selling on a suspended pair, and only offers to keep the coins of a closed pair', async () => {
  const { page } = await openBots();
  const { otherDevice } = await connectOtherDevice();
  const setPair = (state: number) =>
    kestrelvane.local('POST', 'pair', { base: 'SOL', quote: 'USDT', state });
  // With state 1, the app must still offer to sell but warn after the confirmation. With state 2,
  // below, selling must not be offered at all.
  await setPair(1);
  await stopButton(page).tap();
  await page.getByText('Please Sell').tap();
  await confirmButton(page).tap();
  await page.getByText(/temporarily suspended/).waitFor();
  await page.getByRole('button', { name: 'Cancel' }).tap();
  // The first dialog must be gone, so that the next steps can't find its texts or buttons.
  await page.getByText(/temporarily suspended/).waitFor({ state: 'detached' });

  await setPair(2);
  await stopButton(page).tap();
  await page.getByText(/can not be sold/).waitFor();
  expect(await page.getByRole('radio').allInnerTexts()).toEqual(["Don't Sell"]);

  // Stop the bot on another device while the dialog is open.
  const { bots } = await otherDevice.fetchServerState();
  const sol = bots.find((bot: { base: string }) => bot.base === 'SOL').kv_order_id;
  await otherDevice.bots('POST', `/orders/grid_v3/${sol}/cancel/`, { kv_order_id: sol });
  // The open dialog still offers to stop the bot, so the app learns only from the answer to this
  // request that it is too late.
  await confirmButton(page).tap();
  await page.getByText('The bot has already been stopped').waitFor();
});
