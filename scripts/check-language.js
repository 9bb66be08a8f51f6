// Opens every page, and every part of the kit, in one language on the smallest phone. Reports texts
// that are cut off, overlap or touch, are too small to read, show their id or lack a glyph:
// node scripts/check-language.js ja
// Only some pages: node scripts/check-language.js ja Main CoinMarket kit:cards
// The screenshots are in .cache/languages.
import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { buildPages } from './lib/buildPages.js';
import { launchChromium } from './lib/chromium.js';
import { examineTexts, scrollOn } from './lib/examineTexts.js';
import { installChromium } from './lib/install.js';
import { loadKnownTexts } from './lib/knownTexts.js';
import { root } from './lib/run.js';
import { loadServices } from './lib/serve.js';

const SIZE = { width: 360, height: 640 };
/** Time for a page to load its data and to end its animations. */
const PAGE_DELAY_MS = 1200;
const SCROLL_DELAY_MS = 150;
/** A demo user who has bots of every type. */
const OWNER = 'more@kestrelvane.example';
/** A demo user who has a key of the operator's own exchange. */
const TRADER = 'demo@kestrelvane.example';

/**
 * Forms for new bots that can't be opened from the bot drawer. They are examined on the page with
 * all UI components, `kit.html`.
 */
const KIT_FORMS = ['swap', 'stop_limit_pro', 'smart_rebalance', 'separate_buy', 'separate_sell'];

const [locale, ...chosen] = process.argv.slice(2);
if (!locale) {
  console.error('Say which language: node scripts/check-language.js ja');
  process.exit(2);
}
const isChosen = (name) => chosen.length === 0 || chosen.some((one) => name.startsWith(one));

const site = join(root, '.cache', `pages-${locale}`);
const pictures = join(root, '.cache/languages', locale);

await installChromium();
await buildPages(locale, site);
const known = await loadKnownTexts(locale);
const { startServices } = await loadServices();
const services = await startServices({ port: 0, appFolder: site, quiet: true });
const browser = await launchChromium();
rmSync(pictures, { recursive: true, force: true });
mkdirSync(pictures, { recursive: true });

const found = new Map();
let shots = 0;

const openPhone = async (path) => {
  const context = await browser.newContext({
    viewport: SIZE,
    deviceScaleFactor: 2,
    hasTouch: true,
    isMobile: true,
    locale,
  });
  const page = await context.newPage();
  page.on('pageerror', (error) => note('The app', [['error', error.message]]));
  await page.goto(services.address + path);
  return page;
};

/** Lists the faults of a page. Returns whether one of them is new. */
const note = (where, faults) => {
  const countBefore = found.size;
  for (const [kind, text] of faults) {
    // Ignore English texts on the page with all UI components: its sample texts are always English.
    if (kind === 'English' && where.startsWith('kit:')) continue;
    const key = `${kind}\t${text}`;
    found.set(key, [...(found.get(key) ?? []), where]);
  }
  return found.size > countBefore;
};

const photograph = (page, where) => {
  // Removes the characters that Windows doesn't allow in file names.
  const name = `${String(++shots).padStart(3, '0')} ${where.replace(/[<>:"/\\|?*\s]+/g, '_')}.png`;
  return page.screenshot({ path: join(pictures, name) });
};

/**
 * Examines a page down to its end, and prints its name to show how far the check is. Takes a
 * screenshot of the first view and of each new fault.
 */
const examine = async (page, where) => {
  console.error(where);
  await page.waitForTimeout(PAGE_DELAY_MS);
  await page
    .waitForFunction(() => !document.querySelector('[role="progressbar"]'), null, { timeout: 4000 })
    .catch(() => {});
  await photograph(page, where);
  note(where, await page.evaluate(examineTexts, known));
  for (let view = 2; view < 10 && (await page.evaluate(scrollOn)); view++) {
    await page.waitForTimeout(SCROLL_DELAY_MS);
    const hasNewFault = note(where, await page.evaluate(examineTexts, known));
    if (hasNewFault) await photograph(page, `${where} view ${view}`);
  }
};

/** Examines the tabs of the open page, and the tabs inside them. */
async function examineTabs(page, where, path) {
  const { tabs, key } = await page.evaluate(
    (names) => globalThis.kestrelvaneApp.tabsIn(names),
    path,
  );
  for (const tab of tabs) {
    await page.evaluate(
      ([name, target]) => {
        const { navigationRef, TabActions } = globalThis.kestrelvaneApp;
        navigationRef.dispatch({ ...TabActions.jumpTo(name), target });
      },
      [tab, key],
    );
    await examine(page, `${where} > ${tab}`);
    await examineTabs(page, `${where} > ${tab}`, [...path, tab]);
  }
}

/** Opens each page with the same parameters as a tap in the app, once for each kind of record. */
async function examinePages(page, state) {
  const names = await page.evaluate(async () => {
    const { navigationRef, loadBots, openedWith } = globalThis.kestrelvaneApp;
    const table = openedWith(await loadBots());
    globalThis.openings = (name) => [table[name] ?? {}].flat();
    const { routeNames } = navigationRef.getRootState();
    return routeNames.map((name) => [name, globalThis.openings(name).length]);
  });
  for (const [name, count] of names.filter(([one]) => isChosen(one))) {
    for (let record = 0; record < count; record++) {
      await page.evaluate(
        ([opened, index]) => {
          const { navigationRef } = globalThis.kestrelvaneApp;
          navigationRef.navigate(opened, globalThis.openings(opened)[index]);
        },
        [name, record],
      );
      const where = `${name}${count > 1 ? ` ${record + 1}` : ''} (${state})`;
      await examine(page, where);
      await examineTabs(page, where, [name]);
      await page.evaluate(() => {
        const { navigationRef, StackActions } = globalThis.kestrelvaneApp;
        if (navigationRef.canGoBack()) navigationRef.dispatch(StackActions.popToTop());
      });
    }
  }
}

async function openApp(account) {
  const page = await openPhone('/');
  await page.getByRole('tab').first().waitFor();
  if (account) {
    const loaded = page.waitForEvent('load');
    await page.evaluate((name) => {
      void globalThis.kestrelvaneDevice.startSession(name);
    }, account);
    await loaded;
    await page.getByRole('tab').first().waitFor();
  }
  return page;
}

async function examineApp(account) {
  const page = await openApp(account);
  await examinePages(page, account ? 'signed in' : 'signed out');
  await page.context().close();
}

/**
 * Examines every form that the bot drawer opens. Chooses the operator's exchange first, since it
 * offers the most bots.
 */
async function examineForms() {
  if (!isChosen('Create')) return;
  const page = await openApp(TRADER);
  const textOf = (id) => page.evaluate((one) => globalThis.kestrelvaneApp.strings(one), id);
  const buttonWith = (text) => page.getByRole('button', { name: text }).first();
  const button = (name) => page.getByRole('button', { name, exact: true });
  await page.getByRole('tab', { name: await textOf('main_tab_trade'), exact: true }).tap();
  const spot = `(${await textOf('trade_spot_title')})`;
  await button(`Kucoin${spot}`).tap();
  await button(await textOf('trade_page_import')).tap();
  await buttonWith('Quilmo').tap();
  await buttonWith(`Quilmo${spot}`).tap();
  await button(`Quilmo${spot}`).waitFor();

  const create = buttonWith(`${await textOf('create_new_bot')} (`);
  const buttons = page.getByRole('button');
  const textsBelowDrawer = new Set(await buttons.allInnerTexts());
  await create.tap();
  await examine(page, 'Create');
  // Leave out buttons without text, such as the one that closes the drawer.
  const entries = (await buttons.allInnerTexts()).filter(
    (text) => text && !textsBelowDrawer.has(text),
  );
  for (const entry of entries) {
    const [name] = entry.split('\n');
    // Match the whole name: the name of another bot may begin with it.
    await buttons
      .filter({ has: page.getByText(name, { exact: true }) })
      .last()
      .tap();
    await examine(page, `Create ${name}`);
    await page.evaluate(() => globalThis.kestrelvaneDevice.back());
    await page.waitForTimeout(PAGE_DELAY_MS);
  }
  await page.context().close();
}

async function examineKit() {
  if (chosen.length > 0 && !chosen.some((name) => name.startsWith('kit:'))) return;
  const page = await openApp(OWNER);
  const open = async (address) => {
    await page.goto(`${services.address}/kit.html?${address}`);
    await page.getByRole('button', { name: 'Reverse', exact: true }).waitFor();
  };
  await open('');
  const names = await page
    .getByRole('button')
    .evaluateAll((all) =>
      all.filter((one) => one.getBoundingClientRect().top < 44).map((one) => one.textContent),
    );
  // Leave out the first two buttons: they change the theme and the colours, and show no components.
  const parts = names.slice(2).map((name) => [name, `part=${name}`]);
  const forms = KIT_FORMS.map((type) => [
    `creation ${type}`,
    `part=creation&exchange=quilmo.v2&type=${type}`,
  ]);
  for (const [name, address] of [...parts, ...forms]) {
    if (!isChosen(`kit:${name}`)) continue;
    await open(address);
    await examine(page, `kit:${name}`);
  }
  await page.context().close();
}

try {
  await Promise.all([examineApp(OWNER), examineApp(), examineForms(), examineKit()]);
} finally {
  await browser.close();
  await services.close();
}

const report = [...found]
  .map(([fault, pages]) => `${fault}\t${[...new Set(pages)].slice(0, 3).join(', ')}`)
  .sort();
writeFileSync(join(pictures, 'faults.txt'), `${report.join('\n')}\n`);
console.log(report.join('\n'));
console.log(`\n${report.length} faults on ${shots} screens: see .cache/languages/${locale}`);
process.exit(0);
