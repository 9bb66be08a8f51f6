/*
 * Follows a user from the sign-in through the choice of an API key and a coin to a grid bot, which
 * is created, watched at two prices and stopped. The journey runs twice, with other colours,
 * another screen size and the opposite answer about selling the bot's coins. `setPrice` moves the
 * market and the page must show the resulting profit, while `fetchOrders` reads from the server
 * what the page does not prove: the bot's stage and the coins that remain.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { createAccountSteps } from './accountSteps';
import { useKestrelvane } from './kestrelvane';

const kestrelvane = useKestrelvane();

const DEMO = 'demo@kestrelvane.example';

interface Orders {
  bots: { kv_order_id: string; base: string; stage: string }[];
  keys: { exchange: string; balances: Record<string, { free: number }> }[];
}

const fetchOrders = () => kestrelvane.local('GET', `orders?account=${DEMO}`) as Promise<Orders>;

const setPrice = (base: string, price: number) =>
  kestrelvane.local('POST', 'price', { base, price });

/**
 * Gives undefined while the server has no LINK bot, which a poll treats like a stage that is not
 * reached yet.
 */
const fetchStage = async () =>
  (await fetchOrders()).bots.find(({ base }) => base === 'LINK')?.stage;

/** Reads the total profit of the first bot in the list. */
async function readFirstProfit(page: Page): Promise<number> {
  const text = await page
    .getByText(/^[+-][\d.,]+\([+-][\d.,]+%\)$/)
    .first()
    .innerText();
  // The commas must go first, because parseFloat stops at them: "+1,234.5(+2.1%)" would give 1.
  // Without them it reads 1234.5 and stops at the bracket.
  return Number.parseFloat(text.replaceAll(',', ''));
}

it.each([
  { look: 'light, 390 wide', dark: false, size: { width: 390, height: 844 }, sellsCoins: true },
  { look: 'dark, 360 wide', dark: true, size: { width: 360, height: 640 }, sellsCoins: false },
])(
  'signs in, creates a grid, shows its profit and loss, and stops it ($look)',
  async (phone) => {
    const { page } = await kestrelvane.open(phone);
    const steps = createAccountSteps(kestrelvane, page);
    const { button, field } = steps;
    await setPrice('LINK', 14);

    await page.getByRole('tab', { name: 'Trade' }).tap();
    // No account was passed to `open`, so this button leads to the sign-in first.
    await button('Create bot').tap();
    await steps.heading('Sign in').waitFor();
    await steps.typeAccount(DEMO);
    await field('Tap to input password').fill('kestrel-demo');
    await steps.next();
    await steps.solveCaptcha();
    await steps.typeSentCode();

    await button('Kucoin(Spot)').tap();
    await button(/^Savings\(Spot\)/).tap();
    await button('Savings(Spot)').waitFor();
    await page.getByRole('button', { name: 'BTC/USDT', exact: true }).tap();
    await page.getByRole('tab', { name: 'USDT' }).tap();
    await button('Search coins').tap();
    await field('Search coins').fill('link');
    await button(/^LINK\/USDT/).tap();

    await button('Create bot (LINK/USDT)').tap();
    await button(/Grid Trading Bot/).tap();
    await button('Copy to manual settings').tap();
    await field(/Total investment/).fill('400');
    await page.getByRole('button', { name: 'Create', exact: true }).last().tap();
    await page.getByText('Confirm parameters').waitFor();
    await button('OK').tap();
    await page.getByText('Created successfully.').waitFor();
    const card = page.getByText('LINK/USDT Grid Trading');
    await card.waitFor();
    // Wait until the bot runs: it first buys the coins for its sell orders, at the current price.
    await expect.poll(fetchStage).toBe('running');

    // The bot bought at about 14, so 14.4 must bring a profit and 13.5 a loss.
    await setPrice('LINK', 14.4);
    await expect.poll(() => readFirstProfit(page)).toBeGreaterThan(1);
    await setPrice('LINK', 13.5);
    await expect.poll(() => readFirstProfit(page)).toBeLessThan(-1);

    await button('Stop: LINK/USDT Grid Trading').tap();
    await steps.choose(phone.sellsCoins ? 'Please Sell' : "Don't Sell");
    await button('Confirm').tap();
    await card.waitFor({ state: 'detached' });

    const { bots, keys } = await fetchOrders();
    // Matching against an array also compares its length, so exactly one LINK bot may exist.
    expect(bots.filter(({ base }) => base === 'LINK')).toMatchObject([{ stage: 'ended' }]);
    // A missing key or coin counts as 0, which is right after a sale but fails the run that keeps
    // the coins. For scale, 400 USDT buy about 28 coins at 14.
    const remainingCoins =
      keys.find(({ exchange }) => exchange === 'okex')?.balances.LINK?.free ?? 0;
    if (phone.sellsCoins) expect(remainingCoins).toBeLessThan(0.1);
    else expect(remainingCoins).toBeGreaterThan(5);
  },
  120_000,
);
