/*
 * Checks the portfolio page against balances that load, fail, hang or get hidden. The tests change
 * the keys and faults of the local service, and then poll `readFigures`, which turns the visible
 * text of the page into a total, a change since midnight and one entry per loaded API key. Timing
 * matters: a fault must be in place before the app sends the requests that it should hit, and a
 * restart only shows stored balances if an earlier run has loaded them.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { useKestrelvane } from './kestrelvane';
import { drag } from './touch';

const kestrelvane = useKestrelvane();

/**
 * The tests rely on this account starting with two API keys whose balances load.
 */
const account = 'more@kestrelvane.example';

const openPortfolio = async (page: Page) => {
  await page.getByRole('tab', { name: 'Trade', exact: true }).tap();
  await page.getByRole('tab', { name: 'Portfolio', exact: true }).tap();
};

/**
 * Turns "1,500.00" into 1500, and accepts a sign. A placeholder such as "-" becomes NaN, so wait
 * for a real figure before calling this.
 */
const numberOf = (text: string) => Number(text.replaceAll(',', ''));

/** Reads the balances and their changes since midnight from the portfolio page. */
const readFigures = async (page: Page) => {
  const tab = page.getByRole('tab', { name: 'Distribution', exact: true });
  // XPath counts ancestors from the inside out, so this is the third closest one that contains the
  // total.
  const list = tab.locator('xpath=ancestor::*[contains(., "Total balance USD")][3]');
  const text = await list.innerText();
  // Text that is missing gives an empty string or list instead of an error, so that callers can
  // poll while the page loads. The lines "1,500.00USD" and "-" become ['1,500.00', '-']. A change
  // ends at the first space, which shortens "Network error" to "Network".
  return {
    total: /Total balance USD(?: \(Network error\))?\s+(\S+)/.exec(text)?.[1] ?? '',
    today: /Balance change\s+(\S+)/.exec(text)?.[1] ?? '',
    /** The balance of each API key, and its change. */
    keys: [...text.matchAll(/^([\d,.]+)USD\s+(\S+)/gm)].map(([, ...figures]) => figures),
    isMarked: text.includes('Network error'),
  };
};

test('totals the balances of all keys, and counts profit only for keys with a history', async () => {
  // Add two special API keys. The app keeps no balance history for Bybit, and Indodax rejects its
  // key.
  await kestrelvane.local('POST', 'keys', { account, exchange: 'bybit' });
  await kestrelvane.local('POST', 'keys', { account, exchange: 'indodax', refused: true });
  // Of the four keys, two now show a balance: KuCoin is cut off and Indodax is refused. Once the
  // fault is deleted, KuCoin joins them and the count becomes three.
  await kestrelvane.local('POST', 'faults', { path: 'kucoin/spot/private/balance', kind: 'cut' });
  const phone = await kestrelvane.open({ account });
  const { page } = phone;
  await openPortfolio(page);
  // While an exchange doesn't answer, the total is unknown.
  await expect.poll(async () => (await readFigures(page)).keys.length).toBe(2);
  expect((await readFigures(page)).total).toBe('-');
  await kestrelvane.local('DELETE', 'faults');
  await expect.poll(async () => (await readFigures(page)).total).toMatch(/^\d/);
  // The change can arrive later than the total. Reading it too early would give "-", which
  // `numberOf` can't turn into a number.
  await expect.poll(async () => (await readFigures(page)).today).toMatch(/^[+-]\d/);
  await page.getByText('Failed to get balance').waitFor();

  const { total, today, keys } = await readFigures(page);
  expect(keys).toHaveLength(3);
  const sum = keys.reduce((total, [value = '']) => total + numberOf(value), 0);
  // The page prints amounts with two decimals, so the sum of the printed balances may differ from
  // the printed total by a few hundredths.
  expect(Math.abs(numberOf(total) - sum)).toBeLessThan(0.05);
  // The balance of a key must not count as today's profit or loss if the key has no balance history
  // or fails to load. This one has 500 USDT on its spot account and 1000 on its futures account.
  expect(keys).toContainEqual(['1,500.00', '-']);
  // If the 1,500 USD of the key without a history counted as profit, they would raise this share
  // by 1500 / sum.
  expect(Math.abs(numberOf(today)) / sum).toBeLessThan(0.2);

  const chart = await page.getByRole('radio', { name: '180D' }).boundingBox();
  // The chart lies above the row of periods, so its height on the screen is derived from the
  // button.
  const y = (chart?.y ?? 0) - 60;
  await page.getByRole('radio', { name: '180D' }).tap();
  const dayOf = (age: number) =>
    page.evaluate((days) => {
      // The date is computed in the page, so that it follows the clock and time zone that the app
      // sees. `setDate` accepts days below 1 and rolls back into earlier months.
      const date = new Date();
      date.setDate(date.getDate() - days);
      const twoDigits = (value: number) => String(value).padStart(2, '0');
      const month = twoDigits(date.getMonth() + 1);
      return `${date.getFullYear()}/${month}/${twoDigits(date.getDate())}`;
    }, age);
  // The period of 180 days runs from 179 days ago at the left edge to today at the right edge.
  await drag(page, { x: 120, y }, { x: 13, y });
  await page.getByText(await dayOf(179), { exact: true }).waitFor();
  await page.touchscreen.tap(377, y);
  await page.getByText(await dayOf(0), { exact: true }).waitFor();
});

test('marks balances of an earlier run while their service hangs, until it answers', async () => {
  // Live prices don't matter here: balances arrive with prices of their own.
  await kestrelvane.local('POST', 'faults', { path: '/stream/v2', kind: 'cut' });
  const phone = await kestrelvane.open({ account });
  const { page } = phone;
  await page.getByRole('tab', { name: 'Picks' }).tap();
  await page.getByText('Network error').filter({ visible: true }).waitFor();
  await openPortfolio(page);
  const rowOfBtc = page.getByRole('button', { name: /^BTC/ }).filter({ visible: true }).first();
  const waitForProfit = async () => {
    await expect.poll(async () => (await readFigures(page)).today).toMatch(/^[+-]\d/);
    await expect.poll(() => rowOfBtc.innerText()).toMatch(/%\)$/);
    expect(await readFigures(page)).toMatchObject({ isMarked: false });
  };
  // The first run must load everything, so that the next one has balances to fall back on.
  await waitForProfit();

  // A delay keeps the requests open, whereas a cut would end them at once. The app thus has
  // neither an answer nor a failure from the service while the checks below run.
  await kestrelvane.local('POST', 'faults', {
    path: 'private/balance|get_balance',
    kind: 'delay',
    value: 60_000,
  });
  await phone.restart();
  await openPortfolio(page);
  await page.getByText('Total balance USD (Network error)').filter({ visible: true }).waitFor();
  const { total, today, keys } = await readFigures(page);
  // The total of the earlier run may stay, but a change since midnight can't be told from old
  // balances.
  expect([total, today]).toEqual([expect.stringMatching(/^\d/), '-']);
  expect(keys.map(([, profit]) => profit)).toEqual(['Network', 'Network']);
  expect(await rowOfBtc.innerText()).toMatch(/\n-$/);

  // The mark must also survive a change of tabs, and the total on this tab must carry it too.
  await page.getByRole('tab', { name: 'Watchlist' }).tap();
  await page.getByRole('tab', { name: 'Picks' }).tap();
  await page.getByText('Total balance USD (Network error)').filter({ visible: true }).waitFor();
  await page.getByRole('tab', { name: 'Trade', exact: true }).tap();
  await kestrelvane.local('DELETE', 'faults');
  // Nothing reloads the page here: the app itself has to replace the old balances once the service
  // answers.
  await waitForProfit();
});

test('shows a key that was added on another device after a pull-to-refresh', async () => {
  const { page } = await kestrelvane.open({ account });
  await openPortfolio(page);
  await expect.poll(async () => (await readFigures(page)).keys.length).toBe(2);
  // The key is added behind the back of the running app, which has already loaded its list of two.
  await kestrelvane.local('POST', 'keys', { account, exchange: 'bybit' });
  await drag(page, { x: 200, y: 400 }, { x: 200, y: 700 });
  await expect.poll(async () => (await readFigures(page)).keys.length).toBe(3);
});

test('hides all amounts after a tap on the eye, also after a restart', async () => {
  const phone = await kestrelvane.open({ account });
  const { page } = phone;
  await openPortfolio(page);
  await page
    .getByText(/\dUSD$/)
    .first()
    .waitFor();
  await page.getByRole('switch', { name: 'Total balance' }).last().tap();
  const expectHidden = async () => {
    // Wait for a row of the list first. Otherwise `keys` could be empty merely because nothing has
    // loaded. When amounts are hidden it is empty because the pattern needs digits before "USD".
    await page.getByText('BTC', { exact: true }).filter({ visible: true }).first().waitFor();
    const { total, today, keys } = await readFigures(page);
    expect([total, today, keys]).toEqual(['******', '******', []]);
  };
  await expectHidden();
  await phone.restart();
  await expectHidden();
  await page.getByRole('tab', { name: 'Distribution', exact: true }).tap();
  // The pattern matches both "BTC" and "0.5 BTC", so the same locator works with hidden and with
  // visible amounts. The share in percent stays readable in both cases.
  const distribution = page.getByText(/(^| )BTC$/).locator('xpath=../../..');
  await expect.poll(() => distribution.innerText()).toMatch(/^BTC\s+[\d.]+%\s+\*+$/);
  await page.getByRole('switch', { name: 'Total balance' }).last().tap();
  await expect
    .poll(() => distribution.innerText())
    .toMatch(/^[\d.]+ BTC\s+[\d.]+%\s+=[\d,.]+ USD$/);
});
