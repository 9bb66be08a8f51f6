import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { type PhoneOptions, useKestrelvane } from './kestrelvane';
import {
  drag,
  dragBy,
  expectFullyVisible,
  findTouchPoint,
  tapRepeatedly,
  withKeyboard,
} from './touch';

const kestrelvane = useKestrelvane();

const DEMO = 'demo@kestrelvane.example';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', typeof name === 'string' ? { name, exact: true } : { name });

/** The first entry of the menu of bots, which is visible only in the open drawer. */
const firstMenuEntry = (page: Page) => button(page, /Grid Trading Bot/);
const investment = (page: Page) => page.getByRole('textbox', { name: /Total investment/ });
/**
 * The button that opens the drawer. Its text contains the pair as soon as the user's API keys have
 * loaded.
 */
const createBot = (page: Page) => button(page, /^Create bot \(/);

/**
 * The button with the selected pair. The open drawer hides it from screen readers, but it takes taps.
 * The hidden page with the user's favourites can have a row with the same name.
 */
const pairButton = (page: Page) =>
  page
    .getByRole('button', { name: 'BTC/USDT', includeHidden: true })
    .locator('visible=true')
    .first();

async function openTrade(options?: PhoneOptions) {
  const phone = await kestrelvane.open({ account: DEMO, os: 'android', ...options });
  await phone.page.getByRole('tab', { name: 'Trade' }).tap();
  await createBot(phone.page).waitFor();
  return phone;
}

async function openForm(page: Page) {
  await createBot(page).tap();
  await firstMenuEntry(page).tap();
  // Wait until the form has filled in the minimum investment, which would overwrite an amount
  // entered earlier.
  await expect.poll(() => investment(page).inputValue()).not.toBe('');
  await investment(page).fill('345');
}

it('keeps a half-filled form when the drawer is pulled down, and goes back by the back key', async () => {
  const { page, device } = await openTrade();
  const back = () => device((phone) => phone.back());
  await openForm(page);
  // Drag the drawer down by its title, which is a part of the header.
  await dragBy(button(page, /^Grid Trading Bot, /), { x: 0, y: 300 });
  await investment(page).waitFor({ state: 'hidden' });
  await createBot(page).tap();
  await expect.poll(() => investment(page).inputValue()).toBe('345');

  await button(page, 'Create').last().tap();
  const question = page.getByText('Confirm parameters');
  await question.waitFor();
  await device((phone) => phone.toBackground());
  await device((phone) => phone.toForeground());
  expect(await back()).toBe(true);
  await question.waitFor({ state: 'hidden' });
  expect(await investment(page).inputValue()).toBe('345');

  expect(await back()).toBe(true);
  await firstMenuEntry(page).waitFor();
  expect(await back()).toBe(true);
  await firstMenuEntry(page).waitFor({ state: 'hidden' });
  expect(await back()).toBe(false);
});

it('shows the focused field above the keyboard on a small phone', async () => {
  const { page } = await openTrade({ size: { width: 360, height: 640 } });
  await openForm(page);
  await button(page, 'Copy to manual settings').tap();
  for (const name of [/^Lower limit/, /^Upper limit/, /^Total investment/]) {
    const field = page.getByRole('textbox', { name });
    await field.tap();
    await withKeyboard(page, async () => {
      await expectFullyVisible(field);
      // The tab bar would take a part of the little room that is left for the form.
      const tab = page.getByRole('tab', { name: 'Account' });
      await expect
        .poll(() => tab.evaluate((bar) => bar.getBoundingClientRect().top >= innerHeight))
        .toBe(true);
    });
  }
});

it('closes by the back key even while a finger drags the drawer', async () => {
  const { page, device } = await openTrade();
  await createBot(page).tap();
  const close = button(page, 'Close');
  // Wait until the drawer has stopped moving.
  await close.tap({ trial: true });
  const box = await close.boundingBox();
  if (!box) throw new Error('The Close button is not visible');
  const from = { x: box.x - 100, y: box.y + box.height / 2 };
  await drag(page, from, { x: from.x, y: from.y + 50 }, () => device((phone) => phone.back()));
  await firstMenuEntry(page).waitFor({ state: 'hidden' });
  await page.waitForTimeout(500);
  const drawerText = await page.getByText('7/24H auto buy low and sell high').boundingBox();
  expect(drawerText?.y).toBeGreaterThan(844);
});

it('stays open while the API keys load, and closes when another pair is chosen', async () => {
  const { page, restart } = await openTrade();
  let releaseKeys = () => {};
  const released = new Promise<void>((resolve) => {
    releaseKeys = resolve;
  });
  await page.route(/key\/get_all/, (route) => released.then(() => route.continue()));
  await restart();
  const keysLoaded = page.waitForResponse(/key\/get_all/);
  await openForm(page);
  releaseKeys();
  await keysLoaded;
  await page.waitForTimeout(1500);
  expect(await investment(page).inputValue()).toBe('345');

  await pairButton(page).tap();
  await page.getByRole('tab', { name: 'USDT' }).tap();
  await button(page, /^ADA\/USDT/).tap();
  await button(page, 'ADA/USDT').waitFor();
  await investment(page).waitFor({ state: 'hidden' });
});

it('takes the first click above the open drawer after the Tab key', async () => {
  const { page } = await openTrade();
  await createBot(page).click();
  await firstMenuEntry(page).waitFor();
  // Find the button's place before the Tab key, which makes everything below the drawer inert.
  const { x, y } = await findTouchPoint(pairButton(page));
  await page.keyboard.press('Tab');
  await page.mouse.click(x, y);
  await page.getByRole('tab', { name: 'USDT' }).waitFor();
});

it('opens once for five quick taps, and presses no button that appears under the finger', async () => {
  const { page, device } = await openTrade({ account: 'more@kestrelvane.example' });
  await tapRepeatedly(createBot(page), 5);
  await firstMenuEntry(page).waitFor();
  // Screen readers must not find the bots below the drawer.
  const stopButtons = button(page, /^Stop: /);
  expect(await stopButtons.count()).toBe(0);
  await device((phone) => phone.back());
  await firstMenuEntry(page).waitFor({ state: 'hidden' });
  await stopButtons.first().waitFor();
});

it('blocks swipes between the tabs while the drawer is open, but not after a sign-out', async () => {
  const { page } = await openTrade();
  const swipe = async () => {
    await drag(page, { x: 330, y: 450 }, { x: 40, y: 450 });
    // Wait before the next tap: right after a swipe, browsers use a tap only to stop the movement.
    await page.waitForTimeout(500);
  };
  const waitForTab = (name: string) =>
    page.getByRole('tab', { name, exact: true, selected: true }).waitFor();
  await createBot(page).tap();
  await firstMenuEntry(page).waitFor();
  await swipe();
  await waitForTab('Bot');

  await page.getByRole('tab', { name: 'Account' }).tap();
  await button(page, /demo@/).tap();
  await page.getByText('Sign out').tap();
  await page.getByText('Sign in / Sign up').waitFor();
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await button(page, 'Create bot').waitFor();
  await swipe();
  await waitForTab('Manual');
});

it('finds a pair, and remembers the whole search text', async () => {
  const { page } = await openTrade();
  const openSearch = async (pair: string) => {
    await button(page, pair).tap();
    await button(page, 'Search coins').tap();
  };
  await openSearch('BTC/USDT');
  // Type the whole word, although the first letter already finds the pair: the app must remember
  // all of the word.
  await page
    .getByRole('textbox', { name: 'Search coins' })
    .pressSequentially('link', { delay: 50 });
  await button(page, /^LINK\/USDT/).tap();
  await openSearch('LINK/USDT');
  await button(page, 'link').tap();
  await button(page, /^LINK\/BTC/).waitFor();
});
