/*
 * Tests the request functions over real HTTP, against a server on a local port. The server notes
 * each request in `received` and replies from `answers`, so a test sets `answers`, subscribes, and
 * then checks both the emitted value or failure and what was actually sent. Both variables and the
 * host services are set anew before each test, because tests replace them.
 */
import { createServer, type IncomingMessage, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import axios from 'axios';
import { EMPTY, firstValueFrom, of } from 'rxjs';
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { failureOf } from '../__fixtures__/failureOf';
import { installHostServices, runTimeHost } from '../__fixtures__/hostServices';
import { isAnswerLost, isRefusal } from '../errors/refusal';
import { ObservableUtils } from './ObservableUtils';
import { fetchByPost } from './serviceCalls';
import { postAsUser } from './userRequests';

interface Received {
  method?: string;
  url?: string;
  headers: IncomingMessage['headers'];
  body: string;
}

let server: Server;
let origin: string;
let received: Received[];
/** The server's responses, one for each request; the last one is repeated. */
let answers: { status?: number; body: string; delay?: number }[];

beforeAll(async () => {
  server = createServer(async (request, response) => {
    let body = '';
    for await (const chunk of request) body += chunk;
    // Noted before the delay below, so a request that times out still counts.
    received.push({ method: request.method, url: request.url, headers: request.headers, body });
    // Removes answers until one is left, then keeps using that one. With two answers, a third
    // request gets the second answer again.
    const answer = (answers.length > 1 ? answers.shift() : answers[0]) ?? { body: '' };
    setTimeout(() => {
      response.writeHead(answer.status ?? 200, { 'Content-Type': 'application/json' });
      response.end(answer.body);
    }, answer.delay ?? 0);
  });
  // Port 0 lets the system pick a free port, which is known only once the server listens.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});
afterAll(() => server.close());

beforeEach(() => {
  received = [];
  answers = [{ body: '{"code":0,"data":1}' }];
  installHostServices({ getRunTimeHost: () => runTimeHost(`${origin}/strategy`) });
});

const key = { market: 'quilmo.v2', apiKey: '', cloudKeyId: 'k1' };

describe('query', () => {
  // Zero counts as empty here: `page` disappears, and so do the device's `tz_offset` and
  // `tz_name`. The caller's `os` keeps its place in the query but takes the device's value,
  // "android".
  it("leaves out empty parameters, and prefers the device's parameters to the caller's", async () => {
    await firstValueFrom(ObservableUtils.get(`${origin}/a`, { page: 0, limit: 20, os: 'web' }));
    expect(received[0]?.url).toBe(
      '/a?limit=20&os=android&device_id=d%201&app_ver=10000&os_api=30&sys_lang=en&sys_region=US&brand=b&model=7%27%27%20Tab',
    );
  });

  // Unlike the query above, this one keeps empty values, as in `tz_name=` and `tz_offset=0`. A URL
  // that already has a query is continued with `&`.
  it('adds every common parameter to signed URLs', () => {
    const { commonParam } = runTimeHost('');
    const all =
      'device_id=d%201&app_ver=10000&os=android&os_api=30&tz_name=&tz_offset=0&sys_lang=en&sys_region=US&app_lang=&brand=b&model=7%27%27%20Tab';
    expect(ObservableUtils.buildUrlWithCommonParams('/a', commonParam)).toBe(`/a?${all}`);
    expect(ObservableUtils.buildUrlWithCommonParams('/a?b=1', commonParam)).toBe(`/a?b=1&${all}`);
    expect(ObservableUtils.buildUrlWithCommonParams('/a', undefined)).toBe('/a');
  });
});

describe('answers', () => {
  // A `code` or `status` of 0 yields `data`, even when that is missing. Without either, `data` is
  // used if present, and otherwise the whole body is the answer.
  it.each([
    ['{"code":0,"data":{"a":1}}', { a: 1 }],
    ['{"code":0}', undefined],
    ['{"status":0,"data":[1]}', [1]],
    ['{"data":5}', 5],
    ['{"version":3}', { version: 3 }],
    ['[1,2]', [1, 2]],
  ])('reads the data of %s', async (body, value) => {
    answers = [{ body }];
    expect(await firstValueFrom(ObservableUtils.get(`${origin}/a`))).toEqual(value);
  });

  // Only the number 0 means success, so the text "0" fails. The HTTP status matters too: code -5
  // is a refusal with status 200, proves nothing with 400, and counts as lost with 502. A row
  // without `proof` expects both checks to be false.
  it.each([
    // `proof` is "refusal" if the server surely did nothing, and "lost" if nobody knows what it
    // did.
    { body: '{"code":-5,"message":"no"}', error: { code: -5, message: 'no' }, proof: 'refusal' },
    { body: '{"code":"0","data":1}', error: { code: '0', data: 1 }, proof: 'lost' },
    { body: '{"status":1,"data":2}', error: { status: 1, data: 2 } },
    { body: '', error: { code: -1, data: { isHttpClientError: false } }, proof: 'lost' },
    { status: 400, body: '{"code":-5}', error: { code: -5 } },
    { status: 502, body: '{"code":-5}', error: { code: -5 }, proof: 'lost' },
    { status: 502, body: '<p>bad</p>', error: '<p>bad</p>', proof: 'lost' },
    {
      status: 404,
      body: '',
      error: { code: 'ERR_BAD_REQUEST', data: { isHttpClientError: true } },
    },
  ])('$status $body fails', async ({ error, proof, ...answer }) => {
    answers = [answer];
    const failure = await failureOf(ObservableUtils.post(`${origin}/a`, {}));
    expect(failure).toEqual(typeof error === 'string' ? error : expect.objectContaining(error));
    expect(isRefusal(failure)).toBe(proof === 'refusal');
    expect(isAnswerLost(failure)).toBe(proof === 'lost');
  });

  it('reports a time-out with the text that screens look for', async () => {
    // This default is shared by all axios requests, so it is put back before the expectations: a
    // failing one would otherwise leave 30 ms to later tests. The server waits 100 ms, well beyond
    // the limit.
    axios.defaults.timeout = 30;
    answers = [{ body: '{}', delay: 100 }];
    const failure = await failureOf(ObservableUtils.get(`${origin}/a`));
    axios.defaults.timeout = 0;
    expect(failure).toMatchObject({ message: 'timeout of 30ms exceeded' });
    expect(isAnswerLost(failure)).toBe(true);
  });
});

describe('sending', () => {
  // Parsing and rewriting the first text would lose its spaces, and a signature over the body
  // would no longer match.
  it.each(['{"a": 1} ', 'a=1&b=2', '"x"'])('sends the text %j unchanged', async (body) => {
    // The failure forces a repeat, so the second sending is compared as well.
    answers = [{ status: 500, body: '' }, { body: '{"code":0}' }];
    await firstValueFrom(postAsUser(`${origin}/a`, body, { mayBeSentTwice: true }));
    expect(received.map((request) => request.body)).toEqual([body, body]);
  });

  it('sends one request for all subscribers, but one for each when it needs the token', async () => {
    const shared = ObservableUtils.get(`${origin}/a`);
    await Promise.all([firstValueFrom(shared), firstValueFrom(shared)]);
    expect(received).toHaveLength(1);
    // Two subscribers add two requests to the shared one, which makes three. The caller's content
    // type is replaced by the JSON one.
    const own = ObservableUtils.getV2(`${origin}/a`, {}, { 'Content-Type': 'text/plain' }, true);
    await Promise.all([firstValueFrom(own), firstValueFrom(own)]);
    expect(received).toHaveLength(3);
    expect(received[2]?.headers).toMatchObject({
      authorization: 'Bearer account-token',
      'content-type': 'application/json;charset=UTF-8',
    });
  });

  it('sends nothing while nobody is signed in', async () => {
    installHostServices({ getAccessToken: () => of('') });
    expect(await failureOf(ObservableUtils.postV2(`${origin}/a`, {}, {}, true))).toEqual({
      code: -401,
      message: 'UnAuthorized',
      data: {},
    });
    expect(received).toHaveLength(0);
  });

  // An undefined token means that the `trade-token` header must be absent. The V3 function sends
  // the trading token as the authorization instead, and the last one joins both tokens with `|`.
  it.each([
    ['getWithTradeAuth', 'account-token', 'trading-token'],
    ['postWithTradeAuthV2', 'Bearer account-token', 'trading-token'],
    ['getWithTradeAuthV3', 'Bearer trading-token', undefined],
    ['postWithSwapAuthV2', 'Bearer account-token', 'swap-token'],
    ['getWithAwsAndSpotAuth', 'Bearer account-token|trading-token', undefined],
  ] as const)('%s sends the right tokens', async (operation, authorization, tradeToken) => {
    await firstValueFrom(ObservableUtils[operation](`${origin}/a`, key));
    expect(received[0]?.headers.authorization).toBe(authorization);
    expect(received[0]?.headers['trade-token']).toBe(tradeToken);
  });

  it.each([
    ['getWithTradeAuth', { code: -402, message: 'trade_unAuthorized' }],
    ['getWithSwapAuthV2', { code: -403, message: 'swap_unAuthorized' }],
  ] as const)('%s sends nothing for a key without tokens', async (operation, error) => {
    // `EMPTY` completes without a token. That must become an error, not a stream that ends
    // silently.
    installHostServices({ getTradingToken: () => EMPTY });
    const url = `${origin}/a`;
    expect(await failureOf(ObservableUtils[operation](url, key))).toEqual({
      ...error,
      data: { url },
    });
    expect(received).toHaveLength(0);
  });
});

describe('HTTP 500', () => {
  const harmless = { mayBeSentTwice: true } as const;

  it.each([
    // A repeated order or transfer would cost the user's money.
    ['a POST', 1, (url: string) => ObservableUtils.post(url, {})],
    ['a DELETE', 1, (url: string) => ObservableUtils.delete(url)],
    ['a GET', 2, (url: string) => ObservableUtils.get(url)],
    ['a harmless POST', 2, (url: string) => postAsUser(url, {}, harmless)],
    ['a POST that reads', 2, (url: string) => fetchByPost(url, {})],
  ])('%s is sent at most %i times', async (name, times, send) => {
    // The codes differ to show which answer the caller gets: -1 after a single request, -2 after a
    // repeat. Hence the expected `-times`.
    answers = [
      { status: 500, body: '{"code":-1}' },
      { status: 500, body: '{"code":-2}' },
    ];
    // The name gives each case its own path, apart from the failures of earlier cases, which can
    // suppress repeats as the next test shows.
    expect(await failureOf(send(`${origin}/${encodeURI(name)}`))).toEqual({ code: -times });
    expect(received).toHaveLength(times);
  });

  it('repeats no further requests at once while the service is down', async () => {
    // Fakes only the date; real timers must keep running for the server's `setTimeout`.
    vi.useFakeTimers({ toFake: ['Date'] });
    answers = [{ status: 500, body: '' }];
    const countSent = async () => {
      received = [];
      await failureOf(ObservableUtils.get(`${origin}/down`));
      return received.length;
    };
    // The first call sends a request and its repeat; the second sends just one. Moving the clock
    // on by a minute allows a repeat again.
    expect([await countSent(), await countSent()]).toEqual([2, 1]);
    vi.setSystemTime(Date.now() + 60_000);
    expect(await countSent()).toBe(2);
  });
});
