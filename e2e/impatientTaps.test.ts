/*
 * Checks that a user who taps too often or too quickly still gets the result of one decision. Each
 * entry of the table brings the page to the button in question and names what must be visible at
 * the end; one shared test does the tapping in between. A separate test covers the opposite case,
 * in which quick taps on different stars must all count.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { createAccountSteps } from './accountSteps';
import { useKestrelvane } from './kestrelvane';
import { findTouchPoint, tapRepeatedly } from './touch';

const kestrelvane = useKestrelvane();

interface Decision {
  name: string;
  /**
   * Without an account, nobody is signed in when the page opens, as signing up, signing in and the
   * last entry need.
   */
  account?: string;
  /** Goes to the button that the user taps again and again. */
  prepare(page: Page): Promise<Locator>;
  /** The time between two taps. */
  pauseMs: number;
  /** What the first tap shows. Further taps must neither close nor undo it. */
  result(page: Page): Locator;
}

const decisions: readonly Decision[] = [
  {
    name: 'signing up',
    pauseMs: 700,
    async prepare(page) {
      const steps = createAccountSteps(kestrelvane, page);
      await steps.openSignUp();
      await steps.typeAccount('ada@kestrelvane.example');
      await steps.next();
      await steps.solveCaptcha();
      await steps.typeSentCode();
      await steps.heading('Set your password').waitFor();
      await steps.field('Tap to input password').fill('kestrel-demo');
      await steps.field('Click here to confirm the password').fill('kestrel-demo');
      return steps.button('Next step').last();
    },
    result: (page) => page.getByText('ada@kestrelvane.example'),
  },
  {
    name: 'signing in while the service is slow',
    pauseMs: 700,
    async prepare(page) {
      const steps = createAccountSteps(kestrelvane, page);
      await steps.openSignIn();
      await steps.typeAccount('demo@kestrelvane.example');
      await steps.field(/password/i).fill('kestrel-demo');
      await steps.next();
      const captcha = steps.button('I am a person');
      await captcha.waitFor();
      // Set only once the captcha button is visible, just before the taps begin. The delay of 1500
      // outlasts two pauses of 700, so further taps fall while the first answer is still pending.
      const fault = { path: '/login_v2$', kind: 'delay', value: 1500, times: 1 };
      await kestrelvane.local('POST', 'faults', fault);
      return captcha;
    },
    result: (page) => page.getByRole('heading', { name: '2-Factor authentication' }),
  },
  {
    name: 'taking a profit',
    pauseMs: 700,
    account: 'more@kestrelvane.example',
    async prepare(page) {
      await page.getByRole('tab', { name: 'Trade' }).tap();
      await page.getByRole('button', { name: 'History' }).first().tap();
      return page.getByRole('button', { name: 'Take the profit' }).first();
    },
    result: (page) => page.getByText(/^\+[\d.]+ USDT$/).last(),
  },
  {
    name: 'a star without an account',
    // Slower taps change it again: the user sees the result at once.
    pauseMs: 150,
    async prepare(page) {
      await page.evaluate((pair) => window.kestrelvaneDevice.tapPush(pair), {
        page: 'CoinMarket',
        exchange: 'binance',
        base: 'LINK',
        quote: 'USDT',
      });
      // A name given as a string matches parts of names too, so this locator still finds the
      // checkbox once it is called "Picked".
      return page.getByRole('checkbox', { name: 'Pick' });
    },
    result: (page) => page.getByRole('checkbox', { name: 'Picked', checked: true }),
  },
];

test.each(decisions)(
  'decides once, and shows the result, while the user goes on tapping: $name',
  async ({ account, pauseMs, prepare, result }) => {
    const { page } = await kestrelvane.open({ account });
    await tapRepeatedly(await prepare(page), 4, pauseMs);
    // Looks for the result only after the tapping has ended, so a result that a later tap closed
    // or undid makes the test fail.
    await result(page).waitFor();
  },
);

test('changes each star that the user taps right after the last one has changed', async () => {
  const { page } = await kestrelvane.open({ account: 'demo@kestrelvane.example' });
  await page.getByRole('button', { name: 'Search coins' }).tap();
  await page.getByRole('textbox').first().fill('LINK');
  const stars = page.getByRole('checkbox', { checked: false });
  // Finds all three points before the first tap, because the locator matches only unchecked stars.
  // Once the first star is checked, `nth(1)` would mean the star that was third, and the second
  // would be skipped.
  const points = await Promise.all([0, 1, 2].map((row) => findTouchPoint(stars.nth(row))));
  const before = await stars.count();
  for (const [row, { x, y }] of points.entries()) {
    await page.touchscreen.tap(x, y);
    // With 10 unchecked stars at first, the counts must be 9, 8 and 7. The short interval notices
    // each change quickly, so that the next tap follows soon after it.
    await expect.poll(() => stars.count(), { interval: 20 }).toBe(before - row - 1);
    await page.getByRole('status', { name: 'Loading' }).waitFor({ state: 'detached' });
  }
});
