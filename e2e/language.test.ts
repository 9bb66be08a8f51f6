/*
 * Checks that the app shows its texts in the phone's language or the one chosen in the settings,
 * and keeps to it after a restart. The first test has to set up its route and its script before it
 * restarts the app, since both concern what happens while the app loads.
 */
import { expect, test } from 'vitest';
import { useKestrelvane } from './kestrelvane';

const { open } = useKestrelvane();

test("shows the phone's language from the first screen on, even if the texts fail to load at first", async () => {
  const phone = await open({ locale: 'zh-HK' });
  const { page } = phone;
  const requestedUrls: string[] = [];
  // Matches the texts of several languages, so that a request for a wrong one is recorded too. The
  // first two requests fail, and the third gets through.
  await page.route(/\/assets\/(zh|ko|ja|de)[A-Z]*-/, (route) => {
    requestedUrls.push(route.request().url());
    return requestedUrls.length <= 2 ? route.abort() : route.continue();
  });
  // Runs in the new document before the app's own code and collects the names that the tabs have
  // had, even for a moment.
  await page.addInitScript(() => {
    const tabNames = new Set<string>();
    Object.assign(window, { tabNames });
    new MutationObserver(() => {
      for (const tab of document.querySelectorAll('[role="tab"]'))
        tabNames.add(tab.textContent ?? '');
    }).observe(document, { childList: true, subtree: true, characterData: true });
  });
  await phone.restart();

  const tabs = ['行情', '交易', '帳戶'];
  for (const name of tabs) await page.getByRole('tab', { name }).waitFor();
  // Wait for the market value of all coins, in the Chinese unit for 10¹².
  await page
    .getByText(/^[\d.]+兆$/)
    .first()
    .waitFor();
  const tabNames = await page.evaluate(() => [
    ...(window as unknown as { tabNames: Set<string> }).tabNames,
  ]);
  expect(tabNames).toEqual(expect.arrayContaining(tabs));
  // English names must not have flashed up while the texts were missing.
  expect(tabNames.join()).not.toMatch(/Watchlist|Trade|Account/);
  // More than two requests mean that the app tried again after both failures.
  expect(requestedUrls.length).toBeGreaterThan(2);
  expect(requestedUrls.every((address) => address.includes('/zhTW-'))).toBe(true);
});

test('uses the language chosen in the settings, also after a restart', async () => {
  const { page, restart } = await open();
  await page.getByRole('tab', { name: 'Account' }).tap();
  await page.getByRole('button', { name: 'Settings' }).tap();
  await page.getByRole('button', { name: 'Language setting' }).tap();
  await page.getByRole('button', { name: '繁體中文' }).tap();
  await page.getByRole('tab', { name: '帳戶' }).waitFor();
  await restart();
  await page.getByRole('tab', { name: '帳戶' }).waitFor();
});
