import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { beforeAll, expect, it } from 'vitest';
import { buildSite } from '../scripts/lib/buildSite.js';
import { useKestrelvane } from './kestrelvane';

const root = fileURLToPath(new URL('..', import.meta.url));
const folder = join(root, '.cache/shipped');

const operator = 'https://trade.operator.example';

beforeAll(() =>
  buildSite(root, folder, {
    hostConfig: { tradeServiceHost: { en: `${operator}/strategy` } },
    webDomain: 'www.operator.example',
  }),
);
const kestrelvane = useKestrelvane({
  folder: '../.cache/shipped/site',
  waitUntilReady: (page) => page.getByRole('tab').first().waitFor(),
});

it('ships no code of the local services or of test helpers', async () => {
  const site = join(folder, 'site');
  const files = readdirSync(site, { recursive: true }).map(String);
  const textFiles = files.filter((name) => /\.(js|html|css)$/.test(name));
  const testOnlyText = /\/local\/|kestrelvaneDevice|startSession|kestrel-demo|demo@/;
  const leakyFiles = textFiles.filter((name) =>
    testOnlyText.test(readFileSync(join(site, name), 'utf8')),
  );
  expect(textFiles.length).toBeGreaterThan(10);
  expect(leakyFiles).toEqual([]);

  const { page } = await kestrelvane.open();
  await page.getByRole('tab', { name: 'Account' }).tap();
  await page.getByText('Sign in / Sign up').waitFor();
});

it("configures the operator's hosts, and allows connections only to configured hosts", () => {
  const read = (name: string) => readFileSync(join(folder, name), 'utf8');
  expect(read('site/host-config.js')).toContain(`${operator}/strategy`);
  const [, policy = ''] = /^Content-Security-Policy: (.*)\n$/.exec(read('headers.txt')) ?? [];
  const rules = new Map(policy.split('; ').map((rule) => [rule.split(' ')[0], rule.split(' ')]));
  expect(rules.get('connect-src')).toContain(operator);
  expect(rules.get('connect-src')).toContain('wss://stream.kestrelvane.example');
  expect(rules.get('connect-src')).not.toContain('https://trade.kestrelvane.example/strategy');
  expect(rules.get('base-uri')).toEqual(['base-uri', "'none'"]);
  expect(rules.get('form-action')).toEqual(['form-action', "'none'"]);
});
