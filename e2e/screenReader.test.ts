import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { type PhoneOptions, useKestrelvane } from './kestrelvane';
import { tapUntilVisible } from './touch';

const kestrelvane = useKestrelvane();

const DEMO = 'demo@kestrelvane.example';

/**
 * Opens the app with a screen reader. What this finds can differ from what Playwright finds:
 * browsers ignore `aria-hidden` around the focus.
 */
async function openWithReader(options?: PhoneOptions) {
  const phone = await kestrelvane.open({ account: DEMO, os: 'android', ...options });
  const { page } = phone;
  const browser = await page.context().newCDPSession(page);
  await browser.send('Accessibility.enable');

  async function read() {
    const { nodes } = await browser.send('Accessibility.getFullAXTree');
    return nodes.flatMap(({ ignored, role, name, properties = [] }) => {
      const has = (state: string) =>
        properties.some((property) => property.name === state && property.value.value === true);
      // Older versions of Chromium list hidden controls, too.
      if (ignored || has('hidden')) return [];
      return { text: `${role?.value} ${name?.value}`, isFocused: has('focused') };
    });
  }
  return {
    ...phone,
    readAll: async () => (await read()).map(({ text }) => text),
    /** Waits until the focus is on this element: a screen reader reads it and goes on from there. */
    expectFocus: (text: string) =>
      expect
        .poll(async () => (await read()).findLast(({ isFocused }) => isFocused)?.text)
        .toBe(text),
  };
}

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', typeof name === 'string' ? { name, exact: true } : { name }).last();
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const readFocusRing = (page: Page) =>
  page.evaluate(
    () => document.activeElement && getComputedStyle(document.activeElement).outlineStyle,
  );

test('finds either the page or the form for a new bot, so that nobody creates a second bot', async () => {
  const { page, readAll, expectFocus } = await openWithReader();
  const onPage = 'button History';
  const inForm = 'button Create';
  await tab(page, 'Trade').tap();
  await button(page, /^Create bot \(/).tap();
  await expectFocus('heading Create bot');
  await button(page, /^Grid Trading Bot/).tap();
  // The form itself doesn't name the pair and the key that the bot will use.
  await expectFocus('button Grid Trading Bot, BTC/USDT, Kucoin(Spot)');
  await expect.poll(readAll).toContain(inForm);
  const form = await readAll();
  expect(form).not.toContain(onPage);
  // The field's name, but not its visible label.
  expect(form.filter((text) => text.includes('Total investment ('))).toHaveLength(1);

  await tapUntilVisible(button(page, 'Create'), button(page, 'OK'));
  await expectFocus('heading Confirm parameters');
  await button(page, 'OK').tap();
  await expectFocus('button Create bot (BTC/USDT)');
  expect(await readAll()).toContain(onPage);
  expect(await readAll()).not.toContain(inForm);
});

test('leaves the ranks when a bot is copied, and finds the selected tab when the form closes', async () => {
  const { page, device, readAll, expectFocus } = await openWithReader();
  await tab(page, 'Trade').tap();
  await tab(page, 'Rank').tap();
  await button(page, /deep_current/).tap();
  await expectFocus('button Grid Trading Bot, BTC/USDT, Kucoin(Spot)');
  await expect.poll(readAll).toContain('button Create');
  expect((await readAll()).filter((text) => /deep_current|Top gainers/.test(text))).toEqual([]);
  await device((phone) => phone.back());
  await expectFocus('heading Create bot');
  await device((phone) => phone.back());
  await expectFocus('tab Bot');
});

test('reads the title of a page that opens, and then the control that opened it', async () => {
  const { page, device, expectFocus } = await openWithReader();
  const back = () => device((phone) => phone.back());
  await tab(page, 'Account').tap();
  await button(page, 'Settings').tap();
  await expectFocus('heading Settings');
  // This page draws its title itself, after its code has loaded.
  await button(page, 'Currency setting').tap();
  await expectFocus('heading Currency setting');
  expect(await readFocusRing(page)).toBe('none');
  await back();
  await expectFocus('button Currency setting');
  await back();
  await expectFocus('button Settings');

  await tab(page, 'Watchlist').tap();
  await button(page, 'Search coins').tap();
  await expectFocus('textbox BTC USDT Binance');
  await page.keyboard.type('btc');
  // Visible only while the user types. It must stay when it takes the focus.
  await page.keyboard.press('Tab');
  await expectFocus('button Delete');
  await page.keyboard.press('Enter');
  await expectFocus('textbox BTC USDT Binance');
  await page.keyboard.type('sol');
  await button(page, /^SOL\/USDT\s*Binance/).tap();
  await expectFocus('button SOL/USDT(Binance)');
  await back();
  // Not the text field, which would open the keyboard again.
  await expectFocus('button SOL/USDT Binance');
});

test('moves the focus without a ring or a keyboard for those who have typed by touch', async () => {
  const { page, device, expectFocus } = await openWithReader();
  const back = () => device((phone) => phone.back());
  await tab(page, 'Trade').tap();
  await tab(page, 'Manual').tap();
  const price = page.getByRole('textbox', { name: /^Price/ });
  await price.tap();
  await page.keyboard.type('1');
  await button(page, /^Decimals/).tap();
  await expectFocus('menuitem 0');
  expect(await readFocusRing(page)).toBe('none');
  await back();

  await price.tap();
  await page.keyboard.type('2');
  await device((phone) => phone.tapPush({ page: 'HistoryOrder' }));
  await expectFocus('tab Bot orders');
  await back();
  // Not the text field, which would open the keyboard.
  await expectFocus('tab Manual');
});
