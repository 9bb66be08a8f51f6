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
  const filledIn = async (grids: number) => {
    await expect.poll(() => steps.field(/^Grids/).inputValue()).toBe(String(grids));
    const range = await Promise.all(
      [/^Lower limit/, /^Upper limit/].map((name) => steps.field(name).inputValue()),
    );
    return range.map(Number);
  };
  return { ...phone, ...steps, tab, filledIn };
};

test('a copied bot opens filled in, with the key that trades its pair, also over another form', async () => {
  const phone = await openRanks({ account: demo });
  const { page, button, tab, filledIn } = phone;
  // The bot runs on an exchange that the user has no key of.
  await button(/deep_current/).tap();
  const [low = 0, high = 0] = await filledIn(80);
  expect(high / low).toBeCloseTo(1.21, 2);
  await phone.field(/^Lower limit/).fill('1');

  await tab('Rank');
  await tab('Top gainers');
  await button(/42north/).tap();
  const [lowOfEther = 0] = await filledIn(60);
  expect(lowOfEther / low).toBeLessThan(0.1);
  expect(lowOfEther).toBeGreaterThan(1);

  await tab('Rank');
  await button(/quince/).tap();
  await page.getByText('Please import an API Key that can trade this pair').waitFor();
  await page.getByRole('tab', { name: 'Rank', selected: true }).waitFor();
});

test('a newcomer who copies a bot signs up, imports a first key, and finds it filled in', async () => {
  const phone = await openRanks();
  const { page, button, field, filledIn } = phone;
  await button(/deep_current/).tap();
  await phone.heading('Sign in').waitFor();
  await page.getByText('Have no account?').tap();
  await phone.typeAccount('newcomer@kestrelvane.example');
  await phone.next();
  await phone.solveCaptcha();
  await phone.typeSentCode();
  await phone.setPassword('kestrel-demo');
  await page.getByRole('tab', { name: 'Rank', selected: true }).waitFor();

  await button(/deep_current/).tap();
  await field('API Key').fill('planted-key');
  await field('Secret Key').fill('planted-secret');
  await button('Next').tap();
  await page.getByText('Imported successfully').waitFor();
  const [low = 0] = await filledIn(80);
  expect(low).toBeGreaterThan(1000);
});

test('a new device waits for the list of keys, and asks nobody who has some for a first one', async () => {
  await kestrelvane.local('POST', 'faults', { path: '/key/get_all', kind: 'delay', value: 3000 });
  const { button, filledIn } = await openRanks({ account: demo });
  await button(/deep_current/).tap();
  await filledIn(80);
});

test('a new device that gets no list of keys says so, and copies as soon as the service is back', async () => {
  await kestrelvane.local('POST', 'faults', { path: '/key/get_all', kind: 'error' });
  const { page, button, filledIn } = await openRanks({ account: demo });
  await button(/deep_current/).tap();
  await page.getByText('Network error. Please try again later.').waitFor();
  await kestrelvane.local('DELETE', 'faults');
  await button(/deep_current/).tap();
  await filledIn(80);
});
