/*
 * Builds the site once with an operator's settings, then checks the result from two sides: by
 * reading the files in the folder, and by opening the built app in a browser. Wrong settings are
 * tried with a second build, which has to fail and gets a folder of its own. The last test renames
 * scripts and styles in the shared folder itself, so a test placed after it would meet the changed
 * files.
 */
import { readdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { beforeAll, expect, it } from 'vitest';
import { buildSite } from '../scripts/lib/buildSite.js';
import { useKestrelvane } from './kestrelvane';

const root = fileURLToPath(new URL('..', import.meta.url));
const folder = join(root, '.cache/shipped');

const operator = 'https://trade.operator.example';

// The arrow function returns the promise of the build, so Vitest holds back the tests until the
// folder is complete.
beforeAll(() =>
  buildSite(folder, {
    hostConfig: { tradeServiceHost: { en: `${operator}/strategy` } },
    webDomain: 'www.operator.example',
  }),
);
const kestrelvane = useKestrelvane({ folder: 'shipped/site' });

it('ships no code of the local services or of test helpers', async () => {
  const site = join(folder, 'site');
  const files = readdirSync(site, { recursive: true }).map(String);
  const textFiles = files.filter((name) => /\.(js|html|css)$/.test(name));
  // Without the "g" flag, the pattern keeps no position between calls of `test`, so it can be used
  // for one file after another.
  const testOnlyText =
    /\/local\/|kestrelvaneDevice|startSession|kestrel-demo|demo@|may-be-sent-twice/;
  const leakyFiles = textFiles.filter((name) =>
    testOnlyText.test(readFileSync(join(site, name), 'utf8')),
  );
  // With an empty list of files, the next expectation would pass without having checked anything.
  expect(textFiles.length).toBeGreaterThan(10);
  expect(leakyFiles).toEqual([]);

  const { page } = await kestrelvane.open();
  await page.getByRole('tab', { name: 'Account' }).tap();
  await page.getByText('Sign in / Sign up').waitFor();
});

it("prints nothing in the users' console", async () => {
  const { page } = await kestrelvane.open();
  const printed: string[] = [];
  page.on('console', (message) => printed.push(message.text()));
  await page.evaluate(() => {
    // The debug message goes last. Once it has arrived, a message from the four calls before it
    // would be in the list too, and the list could not equal ['done'].
    for (const output of ['log', 'info', 'warn', 'error'] as const) console[output]('a secret');
    // The app leaves this one alone: it shows that the test would notice a message.
    console.debug('done');
  });
  await expect.poll(() => printed).toEqual(['done']);
});

it('names each file only once in the page', () => {
  const page = readFileSync(join(folder, 'site/index.html'), 'utf8');
  // The lookbehind keeps the attribute name out of the match: src="assets/a.js" gives assets/a.js.
  // Without a match, the result is null, hence the empty list.
  const files = page.match(/(?<=(src|href)=")[^"]+/g) ?? [];
  expect(files).toContainEqual(expect.stringMatching(/startPhone/));
  expect(files).toEqual([...new Set(files)]);
});

it("configures the operator's hosts, and allows connections only to configured hosts", () => {
  const read = (name: string) => readFileSync(join(folder, name), 'utf8');
  expect(read('site/host-config.js')).toContain(`${operator}/strategy`);
  const headers = read('headers.txt');
  expect(headers).toContain('\nCross-Origin-Opener-Policy: same-origin\n');
  // Without the "m" flag, "^" matches just at the start of the text, so the policy has to be the
  // first line of headers.txt.
  const [, policy = ''] = /^Content-Security-Policy: (.*)\n/.exec(headers) ?? [];
  // Each value still begins with the name of its rule, which is why 'base-uri' is expected again
  // inside its own list.
  const rules = new Map(policy.split('; ').map((rule) => [rule.split(' ')[0], rule.split(' ')]));
  // The list has to contain this exact entry: the origin, without the path /strategy that the
  // setting has.
  expect(rules.get('connect-src')).toContain(operator);
  expect(rules.get('connect-src')).toContain('wss://stream.kestrelvane.example');
  expect(rules.get('connect-src')).not.toContain('https://trade.kestrelvane.example/strategy');
  expect(rules.get('img-src')).toContain('https:');
  expect(rules.get('base-uri')).toEqual(['base-uri', "'none'"]);
  expect(rules.get('form-action')).toEqual(['form-action', "'none'"]);
  expect(read('nginx/page.conf')).toContain(
    `add_header Content-Security-Policy "${policy}" always;`,
  );
});

it('refuses settings with misspelt names or wrong values, and lists them all', async () => {
  const settings = {
    hostConfig: {
      version: '9999999999',
      tradeServcieHost: { en: operator },
      klineHost: { en: `${operator}/kline`, 'zh-HK': `${operator}/kline` },
      webSocketHost: { en: operator },
      rankApiHost: { de: operator },
    },
    tickerSockets: 'wss://ticker.operator.example',
    tickerSocket: 'ws://localhost.operator.example',
    tradeOrders: 'wss://operator.example;script-src',
    legacyPush: 'http://push.operator.example',
    marketList: 'http://localhost:8080/markets.json',
    webDomain: operator,
    uploadPublicKey: 'none',
  };
  // In the order of the settings. `klineHost.en` and `marketList` are absent because they are
  // valid: plain HTTP is accepted for localhost itself, while `tickerSocket` has a host that
  // merely starts with that word.
  const mistakes = [
    'hostConfig.version',
    'hostConfig.tradeServcieHost',
    'hostConfig.klineHost.zh-HK',
    'hostConfig.webSocketHost.en',
    'hostConfig.rankApiHost',
    'tickerSockets',
    'tickerSocket',
    'tradeOrders',
    'legacyPush',
    'webDomain',
    'uploadPublicKey',
  ];
  const build = buildSite(join(root, '.cache/refused'), settings);
  // Since "." stops at a line end and "\s+" takes nothing but white space, a message about a valid
  // setting on a line of its own between two others would break the match.
  await expect(build).rejects.toThrow(
    new RegExp(mistakes.map((name) => `${name}: .*`).join('\\s+')),
  );
});

/** Gives all scripts and styles new names, like a build of another version. */
function deployNewVersion() {
  const site = join(folder, 'site');
  const assets = readdirSync(join(site, 'assets'));
  const isAsset = new Set(assets);
  const rename = (name: string) => (isAsset.has(name) ? `new-${name}` : name);
  for (const name of assets)
    renameSync(join(site, 'assets', name), join(site, 'assets', rename(name)));
  const texts = assets
    .filter((name) => /\.(js|css)$/.test(name))
    .map((name) => `assets/${rename(name)}`);
  for (const name of ['index.html', ...texts]) {
    const text = readFileSync(join(site, name), 'utf8');
    // The pattern also finds code such as `page.click`, which `rename` returns unchanged because
    // it is no asset. In assets/main.js it finds main.js, as a slash ends the match, and makes it
    // new-main.js.
    writeFileSync(join(site, name), text.replace(/[\w.-]+\.\w+/g, rename));
  }
}

it('opens pages after a new version has replaced the files of the open one', async () => {
  const { page } = await kestrelvane.open();
  await page.getByRole('tab', { name: 'Account' }).tap();
  const signIn = page.getByText('Sign in / Sign up');
  await signIn.waitFor();

  // The new page is uploaded before the scripts that it needs.
  deployNewVersion();
  const assets = join(folder, 'site/assets');
  // While the folder has another name, requests for its files fail, although index.html already
  // refers to the new ones.
  renameSync(assets, `${assets}-uploading`);
  await signIn.tap();
  await page.getByText('Network error. Please try again later.').waitFor();
  await page.getByRole('button', { name: 'Back' }).tap();
  await signIn.waitFor();

  renameSync(`${assets}-uploading`, assets);
  // The first tap only reloads the page, unless a part that loads in the background has done so.
  await expect
    .poll(async () => {
      // The tap may fail during a reload, or because the sign-in page is already open. The visible
      // field decides, not the tap.
      await signIn.tap({ timeout: 1000 }).catch(() => {});
      return page.getByText('Email', { exact: true }).isVisible();
    })
    .toBe(true);
});
