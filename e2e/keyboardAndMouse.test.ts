/*
 * Plays an impatient user with a keyboard and a mouse, and checks that a burst of input has one
 * effect and that the focus goes where it should. Tests open a page, prepare prices or faults
 * through `local`, send keys or clicks, and compare what the page shows or what the orders request
 * returns. The helpers for bursts send input at a fixed pace without looking at the app's
 * reaction. Keys go to whatever has the focus, so a test calls `tabTo` on a control before it
 * holds Enter there.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { useKestrelvane } from './kestrelvane';
import { dragMouse, findTouchPoint, type Point, readScrollTop } from './touch';

const { open, local } = useKestrelvane();

const ACCOUNT = 'demo@kestrelvane.example';
/**
 * Two alternatives in one pattern, each tied to the end of a path, so that a single fault with
 * `times: 1` covers both.
 */
const CREATE_CALL = '/spot/private/order/$|/trades/create_order$';

/**
 * `exact` counts for names given as text: "Buy" doesn't match "Buy quantity". A regular expression
 * is matched as it stands.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
/**
 * Looks once, without waiting. Tests poll it, because the focus can move a moment after the key
 * press.
 */
const isFocused = (control: Locator) =>
  control.evaluate((element) => element === document.activeElement);

/** Moves the focus to a control by the Tab key, after which the app takes key presses again. */
async function tabTo(control: Locator): Promise<void> {
  await control.waitFor();
  // Tab may land on any control. The call to `focus` comes after it and corrects this, so the
  // order matters.
  await control.page().keyboard.press('Tab');
  await control.focus();
}

/** Holds the Enter key down for a while, as a keyboard reports it, and then goes on pressing it. */
async function pressEnterImpatiently(page: Page, pauseMs = 150): Promise<void> {
  for (let repeats = 0; repeats < 30; repeats += 1) {
    // Without a release in between, the presses after the first one are reported as repeats.
    // Thirty of them at 33 ms make about one second.
    await page.keyboard.down('Enter');
    await page.waitForTimeout(33);
  }
  await page.keyboard.up('Enter');
  for (let presses = 0; presses < 10; presses += 1) {
    // The pause comes before the press, so these are ten fresh presses spread over 1.5 s with the
    // default, or over 8 s with 800 ms.
    await page.waitForTimeout(pauseMs);
    await page.keyboard.press('Enter');
  }
}

/**
 * Clicks in the same place again and again, whatever has appeared there. The hand may wander by a
 * distance in pixels.
 */
async function clickSteadily(
  page: Page,
  { x, y }: Point,
  clicks: number,
  pauseMs: number,
  distance = { x: 0, y: 0 },
): Promise<void> {
  const sent: Promise<void>[] = [];
  for (let click = 0; click < clicks; click += 1) {
    // Doesn't wait for the page: on a busy machine, the next click would come too late.
    const sign = click % 2 ? -1 : 1;
    // Even clicks go to one side of the point and odd ones to the opposite side. With a distance
    // of (90, -26), the first click lands 90 to the right and 26 above, the second 90 to the left
    // and 26 below.
    sent.push(page.mouse.click(x + sign * distance.x, y + sign * distance.y));
    await page.waitForTimeout(pauseMs);
  }
  // The clicks were sent without waiting, so a failed one shows up here and fails the test.
  await Promise.all(sent);
}

// `by`, `message` and `pauseMs` steer the test. The remaining fields of a row, `kind` and perhaps
// `value`, are passed on as the fault.
test.each([
  { by: 'Enter', kind: 'delay', value: 300, pauseMs: 150, message: 'Created successfully.' },
  { by: 'Enter', kind: 'lost', pauseMs: 800, message: /The order may exist all the same/ },
  { by: 'clicks', kind: 'lost', pauseMs: 800, message: /The order may exist all the same/ },
  {
    by: 'Enter and clicks',
    kind: 'lost',
    pauseMs: 450,
    message: /The order may exist all the same/,
  },
])(
  'places one order by impatient presses, and leaves its message: $by, $kind, $pauseMs',
  async ({ by, message, pauseMs, ...fault }) => {
    const { page } = await open({ account: ACCOUNT });
    await tab(page, 'Trade').click();
    await tab(page, 'Manual').click();
    await page.getByRole('textbox', { name: /^Price/ }).fill('90000');
    await page.getByRole('textbox', { name: /^Quantity/ }).fill('0.01');
    // The fault is meant for one call. If a later press sent a second order, that one would get
    // through and show up in the list below.
    await local('POST', 'faults', { path: CREATE_CALL, times: 1, ...fault });
    const buy = button(page, 'Buy');
    const { x, y } = await findTouchPoint(buy);
    // Starts waiting before the burst, which can take several seconds, so that a message appearing
    // in the middle of it is noticed.
    const isMessageShown = page.getByText(message).last().waitFor();
    if (by !== 'clicks') {
      await tabTo(buy);
      await pressEnterImpatiently(page, pauseMs);
    }
    // Every other click misses the button.
    if (by !== 'Enter') await clickSteadily(page, { x, y: y + 8 }, 5, pauseMs, { x: 90, y: -26 });
    await isMessageShown;
    // `toMatchObject` also compares the length of arrays, so a second order fails the test even at
    // the same price.
    expect(await local('GET', `orders?account=${ACCOUNT}`)).toMatchObject({
      orders: [{ price: '90000' }],
    });
  },
);

test('sets or deletes one alert while the user goes on clicking, and another after a pause or elsewhere', async () => {
  await local('POST', 'price', { base: 'ETH', price: 3000 });
  const { page, device } = await open({ account: ACCOUNT });
  await device((phone) =>
    phone.tapPush({ page: 'CoinMarket', exchange: 'binance', base: 'ETH', quote: 'USDT' }),
  );
  await button(page, 'Alert').click();
  await page.getByText('Current Price:3,000').waitFor();
  await button(page, '10%').click();
  const deleteButtons = page.getByRole('button', { name: 'Delete' });
  for (const count of [1, 2, 3]) {
    // Three clicks at 800 ms keep hitting the button for over two seconds, yet may set one alert.
    // The place is looked up again in each round, after the pause below.
    await clickSteadily(page, await findTouchPoint(button(page, 'Set Price Alert')), 3, 800);
    await page.waitForTimeout(300);
    // `count` doesn't retry, so this is the number at this moment. A surplus alert can't be missed
    // by waiting for the right number.
    expect(await deleteButtons.count()).toBe(count);
  }
  // The next row must not come to the place of the deleted one while the user goes on.
  await clickSteadily(page, await findTouchPoint(deleteButtons.first()), 6, 800);
  // Six clicks in one place took almost five seconds and removed one of the three alerts.
  expect(await deleteButtons.count()).toBe(2);
  const others = [deleteButtons.first(), deleteButtons.last()];
  // Both places are measured before the first click. The second click goes to where the last row
  // was then, even though the row above it has been deleted meanwhile.
  for (const place of await Promise.all(others.map(findTouchPoint)))
    await clickSteadily(page, place, 1, 600);
  await expect.poll(() => deleteButtons.count()).toBe(0);
});

test('presses a button once while a key is held down', async () => {
  const { page } = await open({ account: ACCOUNT });
  await tab(page, 'Trade').click();
  await tab(page, 'Manual').click();
  const buy = button(page, 'Buy');
  await tabTo(buy);
  // The handle keeps the counter object alive in the page. Evaluating it later reads the same
  // object that the listener has changed.
  const clicks = await buy.evaluateHandle((element) => {
    const count = { value: 0 };
    element.addEventListener('click', () => {
      count.value += 1;
    });
    return count;
  });
  // The first press is a fresh one and the other nine are repeats, for which browsers would click
  // a native button again.
  for (let repeats = 0; repeats < 10; repeats += 1) await page.keyboard.down('Enter');
  await page.keyboard.up('Enter');
  expect(await clicks.evaluate(({ value }) => value)).toBe(1);
});

test('opens one form when Enter is held on an entry of the bot menu', async () => {
  const { page } = await open({ account: ACCOUNT });
  await tab(page, 'Trade').click();
  await tabTo(button(page, /^Create bot \(/));
  // The burst lasts about 2.5 s, so its later presses can reach the menu that the first one has
  // opened.
  await pressEnterImpatiently(page);
  await tabTo(button(page, /Grid Trading Bot/));
  await pressEnterImpatiently(page);
  // A locator that matches two elements makes `waitFor` fail, so a second form with the same
  // button would be noticed.
  await button(page, 'Create').waitFor();
});

test('creates no bot if the mouse leaves the button before it is released', async () => {
  const { page } = await open({ account: ACCOUNT });
  await tab(page, 'Trade').click();
  await button(page, /^Create bot \(/).click();
  await button(page, /Grid Trading Bot/).click();
  const countBots = async () => {
    const { bots } = (await local('GET', `orders?account=${ACCOUNT}`)) as { bots: unknown[] };
    return bots.length;
  };
  // The account may have bots already, so the checks below compare with this number.
  const before = await countBots();
  await button(page, 'Create').click();
  await button(page, 'OK').waitFor();
  // Gives the new dialog time to accept input. Otherwise the drag might be ignored for being too
  // early, and the test would prove nothing.
  await page.waitForTimeout(600);
  await dragMouse(button(page, 'OK'), { x: 0, y: -200 });
  // A bot created by mistake needs time to arrive at the service before the count is worth
  // checking.
  await page.waitForTimeout(600);
  expect(await countBots()).toBe(before);
  // Shows that the button works after all, so the unchanged count was due to the mouse leaving it.
  await button(page, 'OK').click();
  await expect.poll(countBots).toBe(before + 1);
});

test('selects nothing by itself for users of a mouse, and scrolls what they have clicked', async () => {
  const { page, device } = await open({ size: { width: 390, height: 700 } });
  await tab(page, 'CoinCap').click();
  await button(page, /BTC/).click();
  const pairButton = button(page, /^BTC\/USDT\(/);
  await pairButton.waitFor();
  await page.waitForTimeout(1000);
  // If the app had focused an entry by itself, this key would press it.
  await page.keyboard.press('Enter');
  // The click tells the browser which area PageDown should scroll.
  await page.getByText('24H High').click();
  await page.keyboard.press('PageDown');
  await expect.poll(() => readScrollTop(page)).toBeGreaterThan(200);
  // `isVisible` doesn't ask whether the button is within the window, so it holds although the page
  // has scrolled. It shows that Enter has not led elsewhere.
  expect(await pairButton.isVisible()).toBe(true);

  // The Tab key begins with the first entry of a menu, and goes on where the user was before.
  await pairButton.click();
  const firstEntry = page.getByRole('menuitem').first();
  await firstEntry.waitFor();
  await page.keyboard.press('Tab');
  await expect.poll(() => isFocused(firstEntry)).toBe(true);
  await device((phone) => phone.back());
  // Closing the menu must return the focus to the button that opened it.
  await expect.poll(() => isFocused(pairButton)).toBe(true);
});

test('presses links by Enter and options by Space', async () => {
  const { page } = await open();
  await tab(page, 'Account').click();
  await button(page, 'Sign in / Sign up').click();
  await tabTo(button(page, 'Email'));
  await page.keyboard.press('Enter');
  const option = page.getByRole('radio', { name: 'With phone number' });
  await option.waitFor();
  await tabTo(option);
  await page.keyboard.press('Space');
  // This field shows that Space has chosen the option.
  await page.getByRole('textbox', { name: 'Input phone number here' }).waitFor();

  await tabTo(page.getByRole('link', { name: 'Forgot password?' }));
  await page.keyboard.press('Enter');
  await page.getByRole('heading', { name: 'Reset Password' }).waitFor();
});
