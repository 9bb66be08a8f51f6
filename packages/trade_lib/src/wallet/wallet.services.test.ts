/*
 * Runs the wallet calls through an adapter against local services, from a withdrawal to its
 * cancellation in the history. Each test begins with reset services and a newly started app, and
 * api() builds a new adapter per call, so no step relies on an adapter kept from the one before.
 */
import { firstValueFrom, type Observable } from 'rxjs';
import { afterAll, beforeAll, beforeEach, expect, it } from 'vitest';
import { startLocalServices } from '../__fixtures__/localServices';
import { vaultKey } from '../__fixtures__/vaultKey';
import { createExchangeApiAdapterWithKey } from '../adapters/createTradeAPI';
import { VerifyCodeType } from '../enums/tradeEnums';
import { acquireKeyResolver } from '../signing/KeyResolver';

let services: Awaited<ReturnType<typeof startLocalServices>>;
const { tradingTokenManager } = acquireKeyResolver();
const api = () => createExchangeApiAdapterWithKey(vaultKey('quilmo.v2'), false);

beforeAll(async () => {
  services = await startLocalServices();
});
beforeEach(async () => {
  // Drops tokens cached by the previous test before the services are reset.
  tradingTokenManager.tokenCacheMap.clear();
  await services.local('reset');
  await services.startAppOf('demo@kestrelvane.example', {
    getTradingToken: (key) => tradingTokenManager.requestSpotToken(key),
  });
});
afterAll(() => services.stop());

async function lastVerifyCode(): Promise<string> {
  const codes = await (await fetch(new URL('/local/codes', services.hosts.TRADE_HOST))).json();
  // Takes the last entry, so the caller must have requested a code just before.
  return codes.at(-1).code;
}
const withdrawal = { coin: 'TUSDT', address: 'a', amount: '25' };
const methods = ['withdraw', 'withdrawV2'] as const;

it.each(methods)('sends money only once with %s when the response is lost', async (method) => {
  await firstValueFrom(api().fetchVerifyCode(VerifyCodeType.call));
  const request = { ...withdrawal, sms_code: await lastVerifyCode() };
  // As a pattern, this path fits '/broker/withdraw' and '/withdraw/' alike, but not
  // '/broker/cancel_withdraw', where an underscore comes before the word. The fault hits once, so
  // an automatic second attempt would get through and book a second withdrawal.
  await services.local('faults', { path: '/withdraw/?$', kind: 'lost', times: 1 });
  await expect(firstValueFrom(api()[method](request))).rejects.toBeDefined();

  const rows = await firstValueFrom(api().fetchDepositWithdrawHistoryV2('TUSDT', 'withdraw', 0));
  // An array pattern must match in length too, so a second withdrawal would fail here.
  expect(rows).toMatchObject([{ type: 'withdraw', amount: '25', status: 'reviewing', fee: '0' }]);
  expect(rows[0]?.canCancel).toBe(true);
  await firstValueFrom(api().cancelWithdraw(rows[0]?.id ?? ''));
  const after = await firstValueFrom(api().fetchDepositWithdrawHistory('TUSDT', 'withdraw', 0));
  // The plain history keeps the service's own 'CANCELED', whereas V2 above translated 'APPLIED' to
  // 'reviewing'.
  expect(after).toMatchObject([{ status: 'CANCELED' }]);
});

it('reads deposit addresses, the chains of coins and transfers between accounts', async () => {
  const address = await firstValueFrom(api().requestCoinAddress('USDTERC20'));
  expect(address).toMatchObject({ currency: 'USDTERC20', address: expect.stringMatching(/./) });
  for (const coins of [api().requestAllBrokerCoins(), api().requestAllBrokerCoinsV2()]) {
    const list = await firstValueFrom(coins);
    expect(list.find(({ currency }) => currency === 'USDTERC20')).toMatchObject({
      coinName: 'USDT',
      extra: 'ERC20',
      noReserve: false,
      limits: { kycWithdraw: { min: expect.any(Number) } },
    });
    expect(list.find(({ currency }) => currency === 'SOL')).not.toHaveProperty('extra');
  }
  expect(await firstValueFrom(api().requestMoveRecords('USDT'))).toEqual([]);
});

it('has no wallet for keys of other exchanges', () => {
  const other = createExchangeApiAdapterWithKey(vaultKey('kucoin'), false);
  // withdraw throws at the call itself, before there is an Observable, so the call is wrapped in a
  // function for toThrow.
  const call = (): Observable<true> => other.withdraw(withdrawal);
  expect(call).toThrow();
});
