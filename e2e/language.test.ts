import { expect, test } from 'vitest';
import { useKestrelvane } from './kestrelvane';

const { open } = useKestrelvane();

test('a phone shows its own language from the first screen on, though the texts fail to load at first', async () => {
  const phone = await open({ locale: 'zh-HK' });
  const { page } = phone;
  const asked: string[] = [];
  await page.route(/\/assets\/(zh|ko|ja|de)[A-Z]*-/, (route) => {
    asked.push(route.request().url());
    return asked.length <= 2 ? route.abort() : route.continue();
  });
  await page.addInitScript(() => {
    const seen = new Set<string>();
    Object.assign(window, { seen });
    new MutationObserver(() => {
      for (const tab of document.querySelectorAll('[role="tab"]')) seen.add(tab.textContent ?? '');
    }).observe(document, { childList: true, subtree: true, characterData: true });
  });
  await phone.restart();

  const tabs = ['行情', '交易', '帳戶'];
  for (const name of tabs) await page.getByRole('tab', { name }).waitFor();
  // The market value of all coins, in the units that Chinese counts in.
  await page
    .getByText(/^[\d.]+兆$/)
    .first()
    .waitFor();
  const seen = await page.evaluate(() => [...(window as unknown as { seen: Set<string> }).seen]);
  expect(seen).toEqual(expect.arrayContaining(tabs));
  expect(seen.join()).not.toMatch(/Watchlist|Trade|Account/);
  expect(asked.length).toBeGreaterThan(2);
  expect(asked.every((address) => address.includes('/zhTW-'))).toBe(true);
});

test('speaks the language that is chosen in the settings, also after a restart', async () => {
  const { page, restart } = await open();
  await page.getByRole('tab', { name: 'Account' }).tap();
  await page.getByRole('button', { name: 'Settings' }).tap();
  await page.getByRole('button', { name: 'Language setting' }).tap();
  await page.getByRole('button', { name: '繁體中文' }).tap();
  await page.getByRole('tab', { name: '帳戶' }).waitFor();
  await restart();
  await page.getByRole('tab', { name: '帳戶' }).waitFor();
});
