/*
 * Checks when `withTradingToken` gets a new token and repeats a rejected request. The tests set
 * `validToken` to decide which token the mocked service accepts, while `newestToken` stands for
 * the cached one.
 */
import { firstValueFrom, of, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { failureOf } from '../__fixtures__/failureOf';
import { markRefusal } from '../errors/refusal';
import { withTradingToken } from './withTradingToken';

const rejection = markRefusal({ code: -40101 });

let validToken: string | undefined;
let newestToken: number;
const send = vi.fn(({ tradingToken }: { tradingToken: string }) =>
  tradingToken === validToken ? of('done') : throwError(() => rejection),
);

/** Sends a request with the cached token, or with a new one after a rejection. */
const call = () =>
  withTradingToken((rejectedToken) => {
    // A new token is issued just when the rejected one is still the newest; otherwise the cached
    // one is returned.
    if (rejectedToken === `${newestToken}`) newestToken += 1;
    return of({ awsToken: 'account', tradingToken: `${newestToken}` });
  }, send);

beforeEach(() => {
  vi.useFakeTimers();
  send.mockClear();
});

it('sends a request again with a new token, each time that the old one is rejected', async () => {
  newestToken = 10;
  for (const token of ['11', '12', '13']) {
    validToken = token;
    expect(await firstValueFrom(call())).toBe('done');
  }
  expect(send).toHaveBeenCalledTimes(6);
});

it('sends each request once while the service rejects new tokens, too', async () => {
  newestToken = 20;
  validToken = undefined;
  // The first call sends tokens 20 and 21; the next two send 21 once each, because a retry has
  // just failed.
  for (const count of [2, 3, 4]) {
    expect(await failureOf(call())).toBe(rejection);
    expect(send).toHaveBeenCalledTimes(count);
  }
  validToken = '21';
  expect(await firstValueFrom(call())).toBe('done');
  validToken = '22';
  // After a full minute, the rejection of 21 leads to a retry again, with 22.
  vi.advanceTimersByTime(60_000);
  expect(await firstValueFrom(call())).toBe('done');
});
