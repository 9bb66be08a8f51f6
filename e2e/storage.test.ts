import { expect, it } from 'vitest';
import { createAccountSteps } from './accountSteps';
import { useKestrelvane } from './kestrelvane';

const kestrelvane = useKestrelvane();

it('loads, imports and deletes keys although the browser has closed its database', async () => {
  const { page } = await kestrelvane.open({ account: 'more@kestrelvane.example' });
  await page.evaluate(() => {
    IDBDatabase.prototype.transaction = () => {
      throw new DOMException('The database connection is closing.', 'InvalidStateError');
    };
  });
  const { button, field } = createAccountSteps(kestrelvane, page);
  const keys = button(/(Spot|Futures): /);
  await page.getByRole('tab', { name: 'Trade' }).tap();
  await button('API Key Manager').tap();
  await expect.poll(() => keys.count()).toBe(2);

  await button('Import API').tap();
  await button(/Kucoin/).tap();
  for (const name of ['API Key', 'Secret Key', 'Passphrase']) await field(name).fill('planted');
  await button('Import').tap();
  await page.getByText('Imported successfully').waitFor();
  await expect.poll(() => keys.count()).toBe(3);

  await button(/^Kucoin/).tap();
  await button('Delete API').tap();
  await button('Delete').tap();
  await page.getByText('Deleted successfully').waitFor();
  await expect.poll(() => keys.count()).toBe(2);
});

it('keeps a sign-in and a setting from a time when the database did not work', async () => {
  const { page, restart } = await kestrelvane.open();
  const { button, field, ...steps } = createAccountSteps(kestrelvane, page);
  const euro = page.getByRole('radio', { name: 'EUR', exact: true });
  const openCurrencies = async () => {
    await page.getByRole('tab', { name: 'Account' }).tap();
    await button('Settings').tap();
    await button('Currency setting').tap();
  };
  await page.addInitScript(() => {
    const { open } = IDBFactory.prototype;
    IDBFactory.prototype.open = function (...database) {
      if (sessionStorage.getItem('works')) return open.apply(this, database);
      throw new DOMException('Internal error opening backing store', 'UnknownError');
    };
  });
  await restart();
  await openCurrencies();
  await euro.tap();
  await expect.poll(() => euro.isChecked()).toBe(true);
  await button('Back').last().tap();
  await button('Back').last().tap();
  await steps.openSignIn();
  await steps.typeAccount('demo@kestrelvane.example');
  await field('Tap to input password').fill('kestrel-demo');
  await steps.next();
  await steps.solveCaptcha();
  await steps.typeSentCode();
  await page.getByText('demo@kestrelvane.example').waitFor();

  await page.evaluate(() => sessionStorage.setItem('works', 'true'));
  await restart();
  await openCurrencies();
  await expect.poll(() => euro.isChecked()).toBe(true);
  await button('Back').last().tap();
  await button('Back').last().tap();
  await page.getByText('demo@kestrelvane.example').waitFor();
});
