/*
 * Copies bots from the list on the Rank tab and checks where each tap leads: to a filled form, to
 * a message about a key, or through sign-up and key import. The tests start with openRanks, which
 * goes from Trade to Rank and returns the page with its helpers. Two tests plant a fault on the
 * request for the keys before they open the app, so that its first load already meets the fault.
 */
import { expect, test } from 'vitest';
import { createAccountSteps } from './accountSteps';
import { type PhoneOptions, useKestrelvane } from './kestrelvane';

const kestrelvane = useKestrelvane();

const demo = 'demo@kestrelvane.example';

const openRanks = async (options?: PhoneOptions) => {
  const phone = await kestrelvane.open(options);
  const steps = createAccountSteps(kestrelvane, phone.page);
  const { page } = phone;
  const tab = (name: string) => page.getByRole('tab', { name, exact: true }).last().tap();
  await tab('Trade');
  await tab('Rank');
  await page.getByRole('button', { name: /deep_current/ }).waitFor();
  /**
   * Waits until the form of the copied bot shows this number of grids. Returns its lower and upper
   * limit.
   */
  const waitForFilledForm = async (grids: number) => {
    // The limits below are read once, without polling. The number of grids has to match first, so
    // that they don't come from a form that is still empty.
    await expect.poll(() => steps.field(/^Grids/).inputValue()).toBe(String(grids));
    const range = await Promise.all(
      [/^Lower limit/, /^Upper limit/].map((name) => steps.field(name).inputValue()),
    );
    return range.map(Number);
  };
  return { ...phone, ...steps, tab, waitForFilledForm };
};

test('opens a copied bot as a filled form, with a key that can trade its pair', async () => {
  const phone = await openRanks({ account: demo });
  const { page, button, tab, waitForFilledForm } = phone;
  // Copy a bot from an exchange for which the user has no key.
  await button(/deep_current/).tap();
  const [low = 0, high = 0] = await waitForFilledForm(80);
  // The ratio doesn't depend on the market price: 60000 and 72600 give 1.21. With two digits, a
  // difference below 0.005 passes.
  expect(high / low).toBeCloseTo(1.21, 2);
  // Leaves a typed 1 in the form. If the next copy didn't replace it, the check for more than 1
  // below would fail.
  await phone.field(/^Lower limit/).fill('1');

  await tab('Rank');
  await tab('Top gainers');
  await button(/42north/).tap();
  const [lowOfEther = 0] = await waitForFilledForm(60);
  expect(lowOfEther / low).toBeLessThan(0.1);
  expect(lowOfEther).toBeGreaterThan(1);

  await tab('Rank');
  await button(/quince/).tap();
  await page.getByText('Please import an API Key that can trade this pair').waitFor();
  await page.getByRole('tab', { name: 'Rank', selected: true }).waitFor();
});

test('leads a new user who copies a bot through sign-up and key import to the filled form', async () => {
  const phone = await openRanks();
  const { page, button, field, waitForFilledForm } = phone;
  await button(/deep_current/).tap();
  await phone.heading('Sign in').waitFor();
  await page.getByText('Have no account?').tap();
  await phone.typeAccount('newcomer@kestrelvane.example');
  await phone.next();
  await phone.solveCaptcha();
  await phone.typeSentCode();
  await phone.setPassword('kestrel-demo');
  await page.getByRole('tab', { name: 'Rank', selected: true }).waitFor();

  // Sign-up ends on the ranks and not in the form, so the bot is tapped again. This time the app
  // asks for a key.
  await button(/deep_current/).tap();
  await field('API Key').fill('planted-key');
  await field('Secret Key').fill('planted-secret');
  await button('Next').tap();
  await page.getByText('Imported successfully').waitFor();
  const [low = 0] = await waitForFilledForm(80);
  expect(low).toBeGreaterThan(1000);
});

test('waits for the keys of the user on a new device instead of asking for a first key', async () => {
  await kestrelvane.local('POST', 'faults', { path: '/key/get_all', kind: 'delay', value: 3000 });
  const { button, waitForFilledForm } = await openRanks({ account: demo });
  await button(/deep_current/).tap();
  // Passes only if the form opens by itself after the delay, since the test types no key.
  await waitForFilledForm(80);
});

test('shows an error if the keys fail to load on a new device, and copies a bot once they load', async () => {
  await kestrelvane.local('POST', 'faults', { path: '/key/get_all', kind: 'error' });
  const { page, button, waitForFilledForm } = await openRanks({ account: demo });
  await button(/deep_current/).tap();
  await page.getByText('Network error. Please try again later.').waitFor();
  // From here on the keys can load. The second tap has to work without a restart of the app.
  await kestrelvane.local('DELETE', 'faults');
  await button(/deep_current/).tap();
  await waitForFilledForm(80);
});
