/*
 * Runs the permission checks against locally started services. One key resolver is shared by the
 * tests, while the services are reset and the app is started anew before each test. A test builds
 * an adapter, lets settled turn the outcome of a check into a plain object, and then reads the
 * vault's key ids to see what the check left behind. Faults set through services.local steer a
 * check into its failure branches.
 */
import { setTimeout as pause } from 'node:timers/promises';
import { firstValueFrom, type Observable, of } from 'rxjs';
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { startLocalServices } from '../__fixtures__/localServices';
import { vaultKey } from '../__fixtures__/vaultKey';
import { createExchangeApiAdapterWithKey } from '../adapters/createTradeAPI';
import { acquireKeyResolver } from '../signing/KeyResolver';

let services: Awaited<ReturnType<typeof startLocalServices>>;
const resolver = acquireKeyResolver();

beforeAll(async () => {
  services = await startLocalServices();
});
beforeEach(async () => {
  // The resolver outlives a single test, so a token cached for one test could otherwise still be
  // there in the next.
  resolver.tradingTokenManager.tokenCacheMap.clear();
  await services.local('reset');
  await services.startAppOf('demo@kestrelvane.example');
});
afterAll(() => services.stop());

/**
 * Turns a rejection into a value, so both outcomes can be matched in the same way. A stream that
 * completes without a value counts as a failure too, because firstValueFrom then rejects.
 */
const settled = (stream: Observable<unknown>) =>
  firstValueFrom(stream).then(
    (value) => ({ value }),
    (failure: unknown) => ({ failure }),
  );
const vaultIds = async () =>
  (await firstValueFrom(resolver.getAllCloudApiKeyInfo())).map(({ key_id }) => key_id);

/** The adapter for a key that the user has just entered. */
const newAdapter = (key: string) =>
  createExchangeApiAdapterWithKey(
    {
      ...vaultKey('kucoin'),
      key,
      secret: 'secret',
      extra: 'phrase',
      cloudKeyId: '',
      source: undefined,
    },
    false,
  );

it('stores a new key in the vault when its exchange accepts it', async () => {
  const before = await vaultIds();
  const { value } = (await settled(newAdapter('new-key').checkMarketTradingPermission(true))) as {
    value: string;
  };
  expect(await vaultIds()).toEqual([...before, value]);
});

it.each([
  { what: 'removes a rejected key', listIsRead: true, left: 0 },
  {
    what: 'keeps a key that may be in use',
    listIsRead: false,
    left: 1,
  },
])('$what', async ({ listIsRead, left }) => {
  const before = await vaultIds();
  if (!listIsRead) {
    // The ids were read above before this fault is set, so the single cut hits the check's own
    // read. Without that list the check can't tell whether the key is new, and must keep it.
    await services.local('faults', { path: 'key/get_all', kind: 'cut', times: 1 });
  }
  const check = newAdapter('refused-key').checkMarketTradingPermission(true);
  expect(await settled(check)).toMatchObject({ failure: { code: -14 } });
  // Wait before looking into the vault: a rejected key is deleted there only after the check has
  // failed.
  await pause(100);
  await vi.waitFor(async () => expect(await vaultIds()).toHaveLength(before.length + left));
});

it('keeps a rejected key that was in the vault before, since bots may be using it', async () => {
  const known = newAdapter('refused-key');
  // Uploading first puts the id into the list that the check reads before its own upload, so the
  // check finds it there and skips the deletion.
  const { keyId } = await firstValueFrom(resolver.uploadApiKeyInfo(known.apiKey));
  expect(await settled(known.checkMarketTradingPermission(true))).toHaveProperty('failure');
  await pause(100);
  expect(await vaultIds()).toContain(keyId);
});

it('places an order with amount 0, whose error proves that a key may trade', async () => {
  const account = 'more@kestrelvane.example';
  await services.startAppOf(account);
  const api = createExchangeApiAdapterWithKey(vaultKey('binance', '100002'), false);
  expect(await settled(api.checkMarketTradingPermission(false))).toEqual({ value: undefined });

  // This message contains none of the invalid-order texts, and binance has no case of its own in
  // provesPermission, so the error is thrown again.
  await services.local('faults', {
    path: 'create_order',
    kind: 'refuse',
    value: -2015,
    times: 1,
    message: 'binance: this key may not trade',
  });
  expect(await settled(api.checkMarketTradingPermission(false))).toMatchObject({
    failure: { code: -2015 },
  });
});

it('asks whether the user may trade with bots, and treats a missing answer as no', async () => {
  const api = newAdapter('new-key');
  expect(await settled(api.queryTradePermission())).toEqual({ value: true });
  await services.local('faults', { path: 'trade_permission', kind: 'cut' });
  expect(await settled(api.askTradePermission())).toEqual({ value: false });
  await services.startAppOf('demo@kestrelvane.example', { getAccessToken: () => of('') });
  expect(await settled(api.askTradePermission())).toEqual({ value: false });
});
