import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useKestrelvane } from './kestrelvane';

const kestrelvane = useKestrelvane();

const openTrader = () => kestrelvane.open({ account: 'demo@kestrelvane.example', os: 'android' });

const openPage = (page: Page, data: Record<string, string>) =>
  page.evaluate((each) => window.kestrelvaneDevice.tapPush(each), data);

const coin = { page: 'CoinMarket', exchange: 'binance', base: 'ETH', quote: 'USDT' };

const TAB_PRESSES = 12;

/** Marks all controls that can be seen, so that `pressTab` tells them from those of a dialog. */
const markControls = (page: Page) =>
  page.evaluate(() => {
    for (const each of document.querySelectorAll<HTMLElement>('[tabindex], button, input')) {
      each.dataset.behind = 'true';
    }
  });

/** What the keyboard reaches from where it is: the text of each control, or "behind". */
async function pressTab(page: Page): Promise<string[]> {
  const reached: string[] = [];
  for (let presses = 0; presses < TAB_PRESSES; presses += 1) {
    await page.keyboard.press('Tab');
    reached.push(
      await page.evaluate(() => {
        const { activeElement, body } = document;
        if (!(activeElement instanceof HTMLElement) || activeElement === body) return '';
        return activeElement.dataset.behind ? 'behind' : (activeElement.textContent ?? '');
      }),
    );
  }
  return reached;
}

const focusOf = (control: Locator) =>
  control.evaluate((each) => {
    if (each !== document.activeElement) return 'elsewhere';
    return getComputedStyle(each).outlineStyle === 'none' ? 'here' : 'here, with a ring';
  });

interface Opened {
  page: Record<string, string>;
  opener: (page: Page) => Locator;
  /** A control of the dialog. */
  control: string;
}

const stopOf = (page: Page, index: number) =>
  page.getByRole('button', { name: 'Stop', exact: true }).nth(index);

it.each<[string, Opened]>([
  [
    'a question about a bot',
    {
      page: { page: 'Main', screen: 'Trade' },
      opener: (page) => stopOf(page, 1),
      control: 'Discard',
    },
  ],
  [
    'a sheet of the app',
    {
      page: { page: 'ApiKeyManager' },
      opener: (page) => page.getByRole('button', { name: 'Savings' }),
      control: 'Delete API',
    },
  ],
  [
    'a sheet of the trading screens',
    { page: coin, opener: (page) => page.getByRole('button', { name: 'More' }), control: '2H' },
  ],
  [
    'a native modal',
    {
      page: coin,
      opener: (page) => page.getByRole('button', { name: 'ETH/USDT(Binance)' }),
      control: '/ BNB',
    },
  ],
])('keeps the keyboard in %s, and returns to what opened it', async (_, opened) => {
  const { page, device } = await openTrader();
  await openPage(page, opened.page);
  const opener = opened.opener(page);
  await opener.waitFor();
  // Until the page has come to rest.
  await page.waitForTimeout(700);
  await opener.tap();
  const control = page.getByText(opened.control).first();
  await control.waitFor();
  await page.waitForTimeout(500);
  await device((phone) => phone.back());
  await control.waitFor({ state: 'detached' });
  await expect.poll(() => focusOf(opener)).toBe('here');

  await markControls(page);
  await page.keyboard.press('Enter');
  await control.waitFor();
  const reached = await pressTab(page);
  expect(reached.join()).toContain(opened.control);
  expect(reached).not.toContain('behind');
  await device((phone) => phone.back());
  await expect.poll(() => focusOf(opener)).toBe('here, with a ring');
});
