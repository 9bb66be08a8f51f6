import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { expireSignIns } from './accountSteps';
import { useKestrelvane } from './kestrelvane';
import {
  expectFullyVisible,
  findTouchPoint,
  sendTouches,
  tapRepeatedly,
  tapTwice,
  watchPlaceOf,
} from './touch';

const kestrelvane = useKestrelvane();

const DEMO = 'demo@kestrelvane.example';

interface Notification {
  text: string;
  data: Record<string, string>;
}

const setPrice = (price: number) => kestrelvane.local('POST', 'price', { base: 'ETH', price });

/** Reads the notifications that the service has sent to the user's phone, the newest last. */
const fetchNotifications = () =>
  kestrelvane.local('GET', `notifications?account=${DEMO}`) as Promise<Notification[]>;

const waitForNotification = async (count: number) => {
  await expect.poll(async () => (await fetchNotifications()).length).toBe(count);
  return (await fetchNotifications()).at(-1)?.data ?? {};
};

/** Adds an alert for this price in the open form. */
async function addAlert(page: Page, text: string) {
  const field = page.getByRole('textbox', { name: 'Enter Target Price' });
  await field.fill('');
  await field.pressSequentially(text);
  await page.getByRole('button', { name: 'Set Price Alert' }).first().tap();
  await page.getByText('Alert added successfully').waitFor();
}

/** Returns the text of the list "History", which contains the alerts that were already sent. */
const readHistory = async (page: Page) => {
  const text = (await page.locator('body').innerText()).replace(/\s+/g, ' ');
  return text.slice(text.lastIndexOf('History'));
};

it('sends a notification when the price crosses an alert, and lists the alert under History', async () => {
  await setPrice(3000);
  const { page } = await kestrelvane.open({ account: DEMO });
  const search = page.getByPlaceholder('BTC USDT Binance').last();
  await page.getByRole('button', { name: 'Search coins' }).tap();
  await search.fill('eth usdt binance');
  await page.getByRole('button', { name: /^ETH\/USDT/ }).tap();
  await page.getByRole('button', { name: 'Alert' }).tap();
  await page.getByText('Current Price:3,000').waitFor();
  await addAlert(page, '3100,5');
  await page.getByText('3,100.50 USDT').waitFor();
  await page.getByRole('button', { name: 'ETH/USDT' }).last().tap();
  await search.fill('btc');
  await page
    .getByRole('button', { name: /^BTC\/USDT/ })
    .last()
    .tap();
  await page.getByText('My Alerts (BTC/USDT)').waitFor();

  await setPrice(3101);
  const first = await waitForNotification(1);
  await page.evaluate((data) => window.kestrelvaneDevice.tapPush(data), first);
  await page.getByText('Add new alert').waitFor();
  await expect.poll(() => readHistory(page)).toContain('Above 3,100.50 USDT');

  // Set the alert again from the list of sent alerts. The form must open for ETH, although it was
  // last open for BTC.
  await page.getByRole('button', { name: 'Set Price Alert' }).last().tap();
  await addAlert(page, '2900');
  await setPrice(2899);
  const second = await waitForNotification(2);
  const loaded = page.waitForEvent('load');
  await page.evaluate((data) => window.kestrelvaneDevice.startFromPush(data), second);
  await loaded;
  await page.getByText('Add new alert').waitFor();
  await expect.poll(() => readHistory(page)).toContain('Below 2,900.00 USDT');
});

it('sets or deletes only one alert for several quick taps', async () => {
  await setPrice(3000);
  const { page, device } = await kestrelvane.open({
    account: DEMO,
    size: { width: 360, height: 640 },
  });
  await device((phone) =>
    phone.tapPush({ page: 'CoinMarket', exchange: 'binance', base: 'ETH', quote: 'USDT' }),
  );
  await page.getByRole('button', { name: 'Alert' }).tap();
  await page.getByText('Current Price:3,000').waitFor();
  await page.getByRole('button', { name: '10%', exact: true }).tap();
  const tapQuickly = async (button: Locator) => {
    await tapRepeatedly(button, 4);
    // Wait until the app no longer ignores taps, as it does right after a change. By then, a wrong
    // second alert or deletion would show, too.
    await page.waitForTimeout(600);
  };
  const deleteButtons = page.getByRole('button', { name: 'Delete' });
  for (const count of [1, 2, 3]) {
    await tapQuickly(page.getByRole('button', { name: 'Set Price Alert' }));
    await expect.poll(() => deleteButtons.count()).toBe(count);
  }
  // Delete the last alert at the end of the page, where the others then move down.
  await page.mouse.move(180, 400);
  await page.mouse.wheel(0, 2000);
  await expectFullyVisible(deleteButtons.last());
  await tapQuickly(deleteButtons.last());
  await expect.poll(() => deleteButtons.count()).toBe(2);

  // The app must not repeat a change whose response was lost: the service may have made it.
  const loseAnswer = (path: string) =>
    kestrelvane.local('POST', 'faults', { path, kind: 'lost', times: 1 });
  await loseAnswer('set_alarm');
  await tapQuickly(page.getByRole('button', { name: 'Set Price Alert' }));
  await page.getByText(/The alert may exist/).waitFor();
  await expect.poll(() => deleteButtons.count()).toBe(3);
  await loseAnswer('delete_alarm');
  await tapQuickly(deleteButtons.first());
  await page.getByText(/The alert may be deleted/).waitFor();
  await expect.poll(() => deleteButtons.count()).toBe(2);
});

it('removes an alert that the price has reached, but not its neighbour by a tap that comes too late', async () => {
  await setPrice(3000);
  const { page, device } = await kestrelvane.open({ account: DEMO });
  await device((phone) =>
    phone.tapPush({ page: 'CoinMarket', exchange: 'binance', base: 'ETH', quote: 'USDT' }),
  );
  await page.getByRole('button', { name: 'Alert' }).tap();
  await addAlert(page, '2900');
  await addAlert(page, '3100');
  const deleteButtons = page.getByRole('button', { name: 'Delete' });
  await expect.poll(() => deleteButtons.count()).toBe(2);
  const findPressedButton = await watchPlaceOf(deleteButtons.first());
  await setPrice(3101);
  expect(await findPressedButton()).toBe('');
  await expect.poll(() => deleteButtons.count()).toBe(1);

  await page.getByRole('button', { name: 'My Alerts' }).tap();
  await page.getByText('Below 2,900.00 USDT').last().waitFor();
  await setPrice(2899);
  await expect.poll(() => readHistory(page)).toContain('Below 2,900.00 USDT');
});

it('asks to sign in again although the user goes on tapping', async () => {
  const { page, device } = await kestrelvane.open({
    account: DEMO,
    size: { width: 360, height: 640 },
  });
  await device((phone) =>
    phone.tapPush({ page: 'CoinMarket', exchange: 'binance', base: 'ETH', quote: 'USDT' }),
  );
  await page.getByRole('button', { name: 'Alert' }).tap();
  await page.getByRole('button', { name: '10%', exact: true }).tap();
  const { x, y } = await findTouchPoint(page.getByRole('button', { name: 'Set Price Alert' }));
  await expireSignIns(kestrelvane.local);
  const question = page.getByText('Your sign-in token has expired');
  const browser = await page.context().newCDPSession(page);
  let isTapping = true;
  const goOnTapping = async () => {
    const taps: Promise<void>[] = [];
    while (isTapping) {
      // Doesn't wait for the page: on a busy machine, the next tap would come too late to be quick.
      taps.push(sendTouches(browser, [[{ x, y }], []]));
      await page.waitForTimeout(100);
    }
    await Promise.all(taps);
  };
  const tapping = goOnTapping();
  await question.waitFor();
  await page.waitForTimeout(500);
  isTapping = false;
  await tapping;
  expect(await question.isVisible()).toBe(true);
  await tapTwice(page.getByRole('button', { name: 'Cancel' }));
  await page.getByRole('tab', { name: 'Watchlist' }).tap();
});
