/*
 * Checks what the app still knows after a restart when its storage is disturbed: by a database
 * that fails, or by a second tab of the same browser. Failures are produced by replacing IndexedDB
 * methods inside the page. Second tabs come from `openTab` and share the stored data with the
 * first one, so each test changes something in one tab and then looks at what another tab, or a
 * restarted app, makes of it.
 */
import type { Page } from 'playwright-core';
import { expect, it } from 'vitest';
import { createAccountSteps } from './accountSteps';
import { type Phone, useKestrelvane } from './kestrelvane';

const kestrelvane = useKestrelvane();

const showPicks = (page: Page) => page.getByRole('tab', { name: 'Picks', exact: true }).tap();

/**
 * Counts what is there at this moment without waiting, so the tests poll it.
 */
const countPicks = (page: Page) => page.getByRole('button', { name: /^\w+\/USDT/ }).count();

async function removePick(page: Page, coin: string) {
  await showPicks(page);
  await page.getByRole('button', { name: new RegExp(`^${coin}/USDT`) }).tap();
  await page.getByRole('checkbox', { name: 'Picked' }).tap();
  // The message shows that the app has handled the removal. Without this wait, a test could
  // restart the app or switch tabs too early.
  await page.getByText('Removed from Picks').waitFor();
}

it('loads, imports and deletes keys although the browser has closed its database', async () => {
  const { page } = await kestrelvane.open({ account: 'more@kestrelvane.example' });
  await page.evaluate(() => {
    // The replaced method sits on the prototype, so it also affects connections that the app has
    // opened before. It lasts until the page is loaded again.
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

it('keeps favourites, and a setting and a sign-in from a time when the database did not work', async () => {
  const { page, restart } = await kestrelvane.open();
  await removePick(page, 'DOGE');
  // DOGE was removed while the database still worked. The setting and the sign-in below are made
  // while it fails.
  const { button, field, ...steps } = createAccountSteps(kestrelvane, page);
  const euro = page.getByRole('radio', { name: 'EUR', exact: true });
  const openCurrencies = async () => {
    await page.getByRole('tab', { name: 'Account' }).tap();
    await button('Settings').tap();
    await button('Currency setting').tap();
  };
  // The script runs at the start of each later page load, before the app's own scripts. It doesn't
  // touch the page that is open now, hence the restart.
  await page.addInitScript(() => {
    const { open } = IDBFactory.prototype;
    // A regular function, since an arrow function would not receive the factory as `this`, which
    // the real `open` needs.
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

  // sessionStorage outlives a reload of the tab, so from the next start on the replaced `open`
  // passes calls to the real one.
  await page.evaluate(() => sessionStorage.setItem('works', 'true'));
  await restart();
  await openCurrencies();
  await expect.poll(() => euro.isChecked()).toBe(true);
  await button('Back').last().tap();
  await button('Back').last().tap();
  await page.getByText('demo@kestrelvane.example').tap();
  await page.getByText('Sign out').tap();
  await page.getByRole('tab', { name: 'Watchlist' }).tap();
  await showPicks(page);
  // Signing out brings back the visitor's own list: six pairs at first, less DOGE. The test with
  // two removals below ends with four.
  await expect.poll(() => countPicks(page)).toBe(5);
});

/** Opens the app again in another tab of the same browser. */
async function openTab({ page }: Phone): Promise<Page> {
  // Pages of one context share localStorage and IndexedDB, but each has its own sessionStorage.
  const tab = await page.context().newPage();
  await tab.goto(kestrelvane.address());
  await tab.getByRole('tab').first().waitFor();
  return tab;
}

it('starts with the user who signed in last, whatever another browser tab does', async () => {
  const demo = await kestrelvane.open({ account: 'demo@kestrelvane.example' });
  const nadia = await openTab(demo);
  // Waiting begins before the sign-in that causes the load. Otherwise the event could pass
  // unnoticed.
  const signedIn = nadia.waitForEvent('load');
  await nadia.evaluate(() => {
    // The promise is dropped on purpose: the sign-in loads the page again, which would interrupt
    // an `evaluate` that still waits for a result.
    void window.kestrelvaneDevice.startSession('more@kestrelvane.example');
  });
  await signedIn;

  // This tab still shows the first user, although the other tab has signed in somebody else since.
  // Its late changes must not replace the newer user in storage.
  await demo.page.getByRole('tab', { name: 'Account' }).tap();
  await demo.page.getByRole('button', { name: 'Account' }).last().tap();
  await demo.page.getByText('Username').tap();
  await demo.page.getByRole('textbox', { name: 'Please input username' }).fill('Ada');
  await demo.page.getByText('Confirm').tap();
  await demo.page.getByRole('button', { name: 'Username Ada' }).waitFor();
  // The new tab has to read the storage after this tab has written to it, or the check could pass
  // just because the write came late.
  await demo.device((phone) => phone.writesDone());
  const startAgain = async () => {
    const tab = await openTab(demo);
    await tab.getByRole('tab', { name: 'Account' }).tap();
    await tab.getByText('more@kestrelvane.example').waitFor();
    return tab;
  };
  // Without a connection, the name can only come from the browser's storage.
  await kestrelvane.local('POST', 'faults', { path: 'user_info', kind: 'cut' });
  // Finding "Nadia" rather than "Ada" shows that the new name went to the user of the first tab
  // alone.
  await (await startAgain()).getByText('Nadia').waitFor();
  await demo.page.getByText('Sign out').tap();
  await demo.page.getByText('Sign in / Sign up').waitFor();
  await demo.device((phone) => phone.writesDone());
  await startAgain();
});

it("keeps a visitor's favourites from two browser tabs", async () => {
  const first = await kestrelvane.open();
  const second = await openTab(first);
  await first.device((phone) => phone.toBackground());
  await removePick(second, 'DOGE');
  await first.device((phone) => phone.toForeground());
  // The first tab loaded its list before DOGE was removed in the second. If it now saved that old
  // list without ETH, DOGE would return and the count would be five instead of four.
  await removePick(first.page, 'ETH');
  await first.restart();
  await showPicks(first.page);
  await expect.poll(() => countPicks(first.page)).toBe(4);
});

it('trades with the same key and pair after a reload, whatever another browser tab does', async () => {
  const first = await kestrelvane.open({ account: 'demo@kestrelvane.example' });
  const second = await openTab(first);
  /** Opens the Trade tab, and waits until it is ready to trade the pair with the key. */
  const openTrading = async (page: Page, ...selection: string[]) => {
    const { button } = createAccountSteps(kestrelvane, page);
    await page.getByRole('tab', { name: 'Trade' }).tap();
    for (const name of selection) await button(name).filter({ visible: true }).first().waitFor();
    // The returned function is bound to the page and not to the selection, so `press` stays usable
    // after key and pair have changed.
    return (name: string | RegExp) => button(name).filter({ visible: true }).first().tap();
  };
  await openTrading(first.page, 'Kucoin(Spot)', 'Create bot (BTC/USDT)');
  const press = await openTrading(second, 'Kucoin(Spot)', 'Create bot (BTC/USDT)');
  await press('Kucoin(Spot)');
  await press(/^Savings/);
  // Called just for its wait: the new key has to be in effect before the pair is changed.
  await openTrading(second, 'Savings(Spot)');
  await press('BTC/USDT');
  await press(/^XRP/);
  await openTrading(second, 'Create bot (XRP/USDT)');

  await first.restart();
  await openTrading(first.page, 'Kucoin(Spot)', 'Create bot (BTC/USDT)');
});
