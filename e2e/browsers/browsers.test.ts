import { cp, rename, rm } from 'node:fs/promises';
import { beforeAll, expect, test, vi } from 'vitest';
import { buildForServices } from '../../scripts/lib/serve.js';
import { startServices } from '../../services';
import type { TestBrowser } from './browser';
import { openFirefox } from './firefox';
import { createUserSteps, POLLING } from './userSteps';
import { openWebKit } from './webkit';

const DEMO = 'demo@kestrelvane.example';
const TAB_PRESSES = 20;

let appFolder: string;
beforeAll(async () => {
  appFolder = await buildForServices();
});

/** Whether the focus is where nothing is visible, as on a page below. Runs in the page. */
const isFocusHidden = () => document.activeElement?.closest('[aria-hidden="true"]') != null;

/** The element that a screen reader reads next, such as "h1 Settings". Runs in the page. */
const readFocus = () =>
  `${document.activeElement?.localName} ${document.activeElement?.textContent}`;

/** Uses the app as a trader does, with the local services at this address. */
async function trade(browser: TestBrowser, address: string) {
  const { click, fill, see } = createUserSteps(browser);
  const fetchLocal = async (path: string) => (await fetch(`${address}/local/${path}`)).json();
  const setPrice = (price: number) =>
    fetch(`${address}/local/price`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ base: 'BTC', price }),
    });

  await browser.open(address);
  await click('tab', /^Account$/);
  await click('text', /^Sign in \/ Sign up$/);
  await fill(/^Input email/, DEMO);
  await fill(/password$/, 'kestrel-demo');
  await click('button', /^Next step$/);
  await click('button', /^I am a person$/);
  await see(/^2-Factor authentication$/);
  await fill(/code/, (await fetchLocal('codes')).at(-1).code);
  await see(/^demo@/);

  // Two pages, one after the other, without another press between.
  await click('button', /^Settings$/);
  await click('button', /^Notification Settings$/);
  await see(/^Bot Alert$/);
  await browser.pressBack();
  await see(/^Dark mode$/);
  expect(await browser.run(readFocus)).toBe('button Notification Settings');
  // Only users of the keyboard need the focus on a title. The app ignores the key for a moment after
  // a page has closed.
  const pressSpace = async () => {
    await browser.type(' ');
    await vi.waitFor(
      async () => expect(await browser.run(readFocus)).toBe('h1 Notification Settings'),
      { timeout: 2000 },
    );
  };
  await vi.waitFor(pressSpace, POLLING);
  await browser.pressBack();
  await see(/^Dark mode$/);
  expect(await browser.run(readFocus)).toBe('button Notification Settings');
  await browser.pressBack();
  await see(/^demo@/);

  await click('tab', /^Trade$/);
  await click('tab', /^Manual$/);
  await fill(/^Price/, '90000');
  await fill(/^Quantity/, '0.01');
  await click('button', /^Buy$/);
  await see(/^LIMIT \(Buy BTC\/USDT\)$/);
  await click('button', /^Cancel: Buy 0\.01 BTC, 90000 USDT$/);
  await click('button', /^Confirm$/);
  await see(/^No orders$/);

  await click('tab', /^Bot$/);
  for (let press = 0; press < TAB_PRESSES; press += 1) {
    await browser.pressTab();
    expect(await browser.run(isFocusHidden), `press ${press} of the Tab key`).toBe(false);
  }
  await click('button', /^Create bot/);
  await click('button', /^Grid Trading Bot/);
  await click('button', /^Copy to manual settings$/);
  await fill(/^Total investment/, '400');
  await click('button', /^Create$/);
  await click('button', /^OK$/);
  // The investment: the bot's card shows it when the bot runs.
  await see(/^400$/);
  await click('button', /^Stop: /);
  await click('option', /^Don't Sell/);
  await click('button', /^Confirm$/);
  await vi.waitFor(async () => {
    const { bots } = await fetchLocal(`orders?account=${DEMO}`);
    expect(bots.at(-1).stage).toBe('ended');
  }, POLLING);

  await setPrice(94_000);
  await see(/^94,000\.0$/);
  await browser.open(`${address.replace('localhost', '127.0.0.1')}/icon.svg`);
  await browser.open(address);
  await setPrice(95_000);
  await see(/^95,000\.0$/);

  await click('tab', /^Account$/);
  await click('button', /^Account$/);
  await click('text', /^Sign out$/);
  await see(/^Sign in \/ Sign up$/);
}

/** Serves an app folder, and opens a browser for a test. */
async function withBrowser(
  openBrowser: () => Promise<TestBrowser>,
  folder: string,
  use: (browser: TestBrowser, address: string) => Promise<void>,
) {
  const services = await startServices({
    port: 0,
    appFolder: folder,
    compresses: false,
    quiet: true,
  });
  const browser = await openBrowser();
  try {
    await use(browser, services.address);
  } finally {
    await browser.close();
    await services.close();
  }
}

test.concurrent.each([
  ['Firefox', openFirefox],
  ['WebKit', openWebKit],
])('%s: signs in, goes back, trades, leaves the page and returns', (_, openBrowser) =>
  withBrowser(openBrowser, appFolder, trade),
);

test.concurrent('Firefox: opens a page whose script was missing for a while', async () => {
  const folder = `${appFolder}-incomplete`;
  await cp(appFolder, folder, { recursive: true });
  const assets = `${folder}/assets`;
  try {
    await withBrowser(openFirefox, folder, async (browser, address) => {
      const { click, see } = createUserSteps(browser);
      await browser.open(address);
      await click('tab', /^Account$/);
      await see(/^About$/);
      await rename(assets, `${assets}-missing`);
      await click('button', /^About$/);
      const readPage = () => browser.run(() => document.body.textContent);
      await vi.waitFor(async () => expect(await readPage()).toContain('Network error'), POLLING);
      await click('button', /^Back$/);
      await click('button', /^About$/);
      await rename(`${assets}-missing`, assets);
      // The page has been loaded again.
      await click('button', /^About$/);
      await see(/^Special thanks/);
    });
  } finally {
    await rm(folder, { recursive: true });
  }
});
