/*
 * These tests check the earn calls from the adapter down to the recorded requests. `FM_HOST` is
 * the switch between them: without it every call must fail before anything is sent, and with it an
 * investment is followed from its id to its record.
 */
import { firstValueFrom } from 'rxjs';
import { expect, it } from 'vitest';
import { installHostServices, runTimeHost } from '../__fixtures__/hostServices';
import { recordRequests } from '../__fixtures__/recordRequests';
import { vaultKey } from '../__fixtures__/vaultKey';
import { createExchangeApiAdapterWithKey } from '../adapters/createTradeAPI';

const adapter = () => createExchangeApiAdapterWithKey(vaultKey('quilmo.v2'));

it('sends no tokens anywhere in an edition without the earn service', async () => {
  installHostServices();
  const requests = recordRequests(() => ({ code: 0 }));
  // The error has to arrive through the observable; if the call itself threw, `rejects` would
  // never see it.
  await expect(firstValueFrom(adapter().investFMCoin({}))).rejects.toMatchObject({ code: -1 });
  await expect(firstValueFrom(adapter().queryFMPositions())).rejects.toMatchObject({ code: -1 });
  expect(requests).toEqual([]);
});

it('invests coins and reads the record of the investment', async () => {
  installHostServices({
    getRunTimeHost: () => ({ ...runTimeHost('http://localhost'), FM_HOST: 'http://localhost/fm' }),
  });
  // Every GET gets the same record. It has no `coins`, which is why `queryFMCoins` gives an empty
  // list below.
  const requests = recordRequests(({ method }) => ({
    code: 0,
    data: method === 'POST' ? { client_deposit_id: 'd1' } : { client_deposit_id: 'd1', amount: 5 },
  }));
  expect(await firstValueFrom(adapter().investFMCoin({ coin: 'USDT' }))).toBe('d1');
  expect(await firstValueFrom(adapter().queryFMCoinInvest('d1'))).toMatchObject({
    clientDepositId: 'd1',
    amount: 5,
  });
  expect(await firstValueFrom(adapter().queryFMCoins())).toEqual([]);
  // The order and the number of requests are checked as well.
  expect(requests).toMatchObject([
    {
      path: '/fm/deposit/invest/',
      headers: { Authorization: 'Bearer account-token|trading-token' },
      body: { coin: 'USDT' },
    },
    { path: '/fm/deposit/invest/?client_deposit_id=d1' },
    { path: '/fm/deposit/coins/' },
  ]);
});
