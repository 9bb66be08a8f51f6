/*
 * Checks the choice of the address table first, then the addresses that are resolved from it. The
 * cases with native tables see the choice through pushHost: its test addresses differ from the
 * built-in one, so the result tells which table it came from.
 */
import { describe, expect, it } from 'vitest';
import { resolveHosts, selectHostTable } from './hostConfig';
import { BETA_HOSTS, PRODUCTION_HOSTS } from './hostTable';

/**
 * With an undefined version, JSON.stringify leaves the field out, which gives the table without a
 * version.
 */
const nativeTable = (version: unknown) =>
  JSON.stringify({
    version,
    pushHost: { en: 'https://push.test', 'zh-TW': 'https://push.tw.test' },
  });

const selectTable = (table: string | undefined) =>
  selectHostTable({ useBetaApi: false, nativeTable: table });

describe('the table in force', () => {
  it.each([
    ['a table as new as the built-in one', nativeTable(PRODUCTION_HOSTS.version), true],
    ['an older table', nativeTable(PRODUCTION_HOSTS.version - 1), false],
    ['a table without a version', nativeTable(undefined), false],
    ['text that is no JSON', '{"version":', false],
    ['JSON that is no table', '[]', false],
    ['nothing', undefined, false],
  ])('with %s from the native part', (_, table, isTaken) => {
    const { pushHost } = resolveHosts(selectTable(table), 'en');
    expect(pushHost).toBe(isTaken ? 'https://push.test' : PRODUCTION_HOSTS.pushHost.en);
  });

  it('is the beta one for beta services, whatever the native part supplies', () => {
    // Newer than the built-in table, so it would win if the beta setting weren't checked first.
    const newerTable = nativeTable(PRODUCTION_HOSTS.version + 1);
    expect(selectHostTable({ useBetaApi: true, nativeTable: newerTable })).toBe(BETA_HOSTS);
  });
});

describe('a service address', () => {
  it.each([
    ['zh-TW', 'https://push.tw.test'],
    ['ja', 'https://push.test'],
  ])('for the locale %s is %s', (locale, address) => {
    // The table has no entry for "ja", which therefore gets the one for "en".
    const table = selectTable(nativeTable(PRODUCTION_HOSTS.version));
    expect(resolveHosts(table, locale).pushHost).toBe(address);
  });

  it('is the built-in one when the native table lacks the service', () => {
    // The native table holds pushHost alone. The result calls the missing service rankHost, the
    // table rankApiHost.
    const table = selectTable(nativeTable(PRODUCTION_HOSTS.version));
    expect(resolveHosts(table, 'en').rankHost).toBe(PRODUCTION_HOSTS.rankApiHost.en);
  });

  it('contains the API version that the app uses', () => {
    const hosts = resolveHosts(PRODUCTION_HOSTS, 'en');
    expect(hosts.tradeServiceHost).toMatch(/\/strategy\/v1\.8$/);
    expect(hosts.feedHost).toMatch(/\/feed\/v1\.5\/feed$/);
    expect(hosts.publicApiHost).toMatch(/\/apis\/eapi\/v1$/);
  });
});
