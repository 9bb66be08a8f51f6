import type { Locator, Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { useKestrelvane } from './kestrelvane';
import { tapUntilVisible } from './touch';

const kestrelvane = useKestrelvane();

const openTrader = () => kestrelvane.open({ account: 'demo@kestrelvane.example', os: 'android' });

/** Opens a page of the app by a tap on a notification. */
const openPage = (page: Page, data: Record<string, string>) =>
  page.evaluate((push) => window.kestrelvaneDevice.tapPush(push), data);

const coin = { page: 'CoinMarket', exchange: 'binance', base: 'ETH', quote: 'USDT' };

const TAB_PRESSES = 12;

/** Marks all controls, so that `pressTab` can tell them from those of a dialog that opens later. */
const markControls = (page: Page) =>
  page.evaluate(() => {
    for (const control of document.querySelectorAll<HTMLElement>('[tabindex], button, input')) {
      control.dataset.behind = 'true';
    }
  });

/**
 * Moves the focus with the Tab key several times. Returns the text of each focused control, or
 * "behind" for a control that `markControls` has marked.
 */
async function pressTab(page: Page): Promise<string[]> {
  const focusedControls: string[] = [];
  for (let presses = 0; presses < TAB_PRESSES; presses += 1) {
    await page.keyboard.press('Tab');
    focusedControls.push(
      await page.evaluate(() => {
        const { activeElement, body } = document;
        if (!(activeElement instanceof HTMLElement) || activeElement === body) return '';
        return activeElement.dataset.behind ? 'behind' : (activeElement.textContent ?? '');
      }),
    );
  }
  return focusedControls;
}

const focusOf = (control: Locator) =>
  control.evaluate((element) => {
    if (element !== document.activeElement) return 'not focused';
    const hasRing = getComputedStyle(element).outlineStyle !== 'none';
    return hasRing ? 'focused, with a ring' : 'focused';
  });

interface Dialog {
  /** The notification that opens the page with the dialog's button. */
  page: Record<string, string>;
  opener: (page: Page) => Locator;
  /** The text of a control in the dialog. */
  control: string;
}

const stopButton = (page: Page, index: number) =>
  page.getByRole('button', { name: /^Stop: / }).nth(index);

it.each<[string, Dialog]>([
  [
    'a question about a bot',
    {
      page: { page: 'Main', screen: 'Trade' },
      opener: (page) => stopButton(page, 1),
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
])('keeps the focus in %s, and returns it to the button that opened it', async (_, dialog) => {
  const { page, device } = await openTrader();
  await openPage(page, dialog.page);
  const opener = dialog.opener(page);
  await opener.waitFor();
  // Wait until the page has stopped sliding in.
  await page.waitForTimeout(700);
  const control = page.getByText(dialog.control).first();
  await tapUntilVisible(opener, control);
  // The stop button of a bot ignores further presses within a second.
  await page.waitForTimeout(1000);
  await device((phone) => phone.back());
  await control.waitFor({ state: 'detached' });
  await expect.poll(() => focusOf(opener)).toBe('focused');

  await markControls(page);
  // The app ignores the key right after something has closed.
  const pressEnter = async () => {
    await page.keyboard.press('Enter');
    return control.waitFor({ timeout: 2000 }).then(
      () => true,
      () => false,
    );
  };
  await expect.poll(pressEnter).toBe(true);
  const focusedControls = await pressTab(page);
  expect(focusedControls.join()).toContain(dialog.control);
  expect(focusedControls).not.toContain('behind');
  await device((phone) => phone.back());
  await expect.poll(() => focusOf(opener)).toBe('focused, with a ring');
});
