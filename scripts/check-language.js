// Opens every page, and every part of the kit, in one language on the smallest phone, and tells where
// a text is cut, lies over another or touches it, is too small to be read, shows its id or has
// characters without a glyph:
// node scripts/check-language.js ja
// With names after it only these: node scripts/check-language.js ja Main CoinMarket kit:cards
// The screenshots are in .cache/languages.
import { existsSync, mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { chromium } from 'playwright-core';
import { build } from 'vite';
import { chromiumFlags, findChromium } from './lib/chromium.js';
import { examineTexts, scrollOn } from './lib/examineTexts.js';
import { loadServices, loadTypeScript } from './lib/serve.js';
import { installChromium, root } from './lib/steps.js';

const SIZE = { width: 360, height: 640 };
/** For what a page asks of the services, and for its animations. */
const SETTLED_MS = 1200;
const SCROLLED_MS = 150;
/** Has bots of every type. */
const OWNER = 'more@kestrelvane.example';
/** Has a key of the operator's own exchange. */
const TRADER = 'demo@kestrelvane.example';

/** Forms that the bot drawer doesn't open. */
const KIT_FORMS = ['swap', 'stop_limit_pro', 'smart_rebalance', 'separate_buy', 'separate_sell'];

/** Their tables hold a part of the texts: the others stay English. */
const PARTLY_TRANSLATED = ['de', 'es', 'fr'];

const [locale, ...chosen] = process.argv.slice(2);
if (!locale) {
  console.error('Say which language: node scripts/check-language.js ja');
  process.exit(2);
}
const isChosen = (name) => chosen.length === 0 || chosen.some((one) => name.startsWith(one));

const site = join(root, '.cache', `pages-${locale}`);
const pictures = join(root, '.cache/languages', locale);

const tableName = locale.replace('-', '');
/** Some languages have texts of the trading screens only, for a host app: here the app speaks them too. */
const isForHosts = !existsSync(join(root, `src/messages/${tableName}.ts`));
const hostTable = `
loaders[${JSON.stringify(locale)}] = () =>
  bothOf({ default: {} }, import('@kestrelvane/quilmo_trade_ui/src/messages/${tableName}'));`;

/** The app with the means to open its pages from outside, and the page of the kit beside it. */
const buildPages = () =>
  build({
    root,
    logLevel: 'error',
    mode: 'services',
    plugins: [
      {
        name: 'open-pages',
        enforce: 'pre',
        transform: (code, id) =>
          /\/web\/(startPhone|kit\/startKit)\.tsx?$/.test(id)
            ? `${code}\nimport ${JSON.stringify(join(root, 'phone/remoteControl'))};`
            : undefined,
      },
      {
        name: 'speak-for-hosts',
        enforce: 'pre',
        transform: (code, id) =>
          isForHosts && id.endsWith('/src/messages/translations.web.ts')
            ? code + hostTable
            : undefined,
      },
    ],
    build: {
      outDir: site,
      emptyOutDir: true,
      rolldownOptions: { input: [join(root, 'index.html'), join(root, 'kit.html')] },
    },
  });

await installChromium();
await buildPages();
const textsOf = async (name) => {
  const files = ['src', 'packages/quilmo_trade_ui/src']
    .map((folder) => join(root, folder, 'messages', `${name}.ts`))
    .filter((file) => existsSync(file));
  const tables = await Promise.all(files.map((file) => loadTypeScript(root, file)));
  return Object.assign({}, ...tables.map((messages) => messages.default));
};
const table = await textsOf('en');
const own = await textsOf(tableName);
const lacking = PARTLY_TRANSLATED.includes(locale)
  ? Object.keys(table).filter((id) => !(id in own))
  : [];
/** English on purpose: names and the like, and what has no translation. */
const shared = new Set([...Object.values(own), ...lacking.map((id) => table[id])]);
const { seedCoins } = await loadTypeScript(root, 'services/seed/coins.ts');
const known = {
  ids: Object.keys(table),
  english: Object.values(table).filter((text) => text && !shared.has(text)),
  coins: seedCoins.map(([, name]) => name),
};

const { startServices } = await loadServices(root);
const services = await startServices({ port: 0, appFolder: site, quiet: true });
const browser = await chromium.launch({ executablePath: findChromium(), args: chromiumFlags });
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

const note = (where, faults) => {
  for (const [kind, text] of faults) {
    // The kit shows its parts with English texts of its own.
    if (kind === 'English' && where.startsWith('kit:')) continue;
    const key = `${kind}\t${text}`;
    found.set(key, [...(found.get(key) ?? []), where]);
  }
};

const photograph = (page, where) => {
  const name = `${String(++shots).padStart(3, '0')} ${where.replace(/[/\s]+/g, '_')}.png`;
  return page.screenshot({ path: join(pictures, name) });
};

/** Down to the end of what scrolls; the views that have a new fault are photographed too. */
const examine = async (page, where) => {
  await page.waitForTimeout(SETTLED_MS);
  await page
    .waitForFunction(() => !document.querySelector('[role="progressbar"]'), null, { timeout: 4000 })
    .catch(() => {});
  await photograph(page, where);
  note(where, await page.evaluate(examineTexts, known));
  let last = found.size;
  for (let view = 2; view < 10 && (await page.evaluate(scrollOn)); view++) {
    await page.waitForTimeout(SCROLLED_MS);
    note(where, await page.evaluate(examineTexts, known));
    if (found.size > last) await photograph(page, `${where} view ${view}`);
    last = found.size;
  }
};

/** The tabs of the page in front, and those inside them. */
async function examineTabs(page, where, path) {
  const { tabs, key } = await page.evaluate((names) => {
    const { navigationRef } = globalThis.kestrelvaneApp;
    let state = navigationRef.getRootState();
    for (const name of names) {
      const front = state?.routes[state.index ?? 0];
      state = front?.name === name ? front.state : undefined;
    }
    return state?.type === 'tab' ? { tabs: state.routeNames, key: state.key } : { tabs: [] };
  }, path);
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

/** Opens each page as a tap would, with every record that one hands over. */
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

/** Every form of the bot drawer, with a key of the operator's exchange, which offers most. */
async function examineForms() {
  if (!isChosen('Create')) return;
  const page = await openApp(TRADER);
  const say = (id) => page.evaluate((one) => globalThis.kestrelvaneApp.strings(one), id);
  const button = (name, exact = true) => page.getByRole('button', { name, exact });
  await page.getByRole('tab', { name: await say('main_tab_trade'), exact: true }).tap();
  const spot = `(${await say('trade_spot_title')})`;
  await button(`Kucoin${spot}`).tap();
  await button(await say('trade_page_import')).tap();
  await button('Quilmo', false).first().tap();
  await button(`Quilmo${spot}`, false).first().tap();
  await button(`Quilmo${spot}`).waitFor();

  const create = button(`${await say('create_new_bot')} (`, false).first();
  const buttons = page.getByRole('button');
  const below = await buttons.count();
  await create.tap();
  await examine(page, 'Create');
  // The one that closes the drawer has no text.
  const entries = (await buttons.allInnerTexts()).slice(below).filter(Boolean);
  for (const entry of entries) {
    const [name] = entry.split('\n');
    // One bot's name may be the beginning of another's.
    await buttons
      .filter({ has: page.getByText(name, { exact: true }) })
      .last()
      .tap();
    await examine(page, `Create ${name}`);
    await page.evaluate(() => globalThis.kestrelvaneDevice.back());
    await page.waitForTimeout(SETTLED_MS);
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
  // The first two are switches.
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
  .map(([fault, places]) => `${fault}\t${[...new Set(places)].slice(0, 3).join(', ')}`)
  .sort();
writeFileSync(join(pictures, 'faults.txt'), `${report.join('\n')}\n`);
console.log(report.join('\n'));
console.log(`\n${report.length} faults on ${shots} screens: see .cache/languages/${locale}`);
process.exit(0);
