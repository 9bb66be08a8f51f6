/*
 * Runs the app's start, account socket, device registration and native calls against services in a
 * thread of their own. The tests share one app, one socket and the lists of orders, responses and
 * secrets, so they must run in the order in which they are written. The first one signs in two
 * users in turn and signs out; the later ones build on the requests and tokens that this leaves
 * behind.
 */
import axios from 'axios';
import { afterAll, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { startServicesThread } from '../../services/__fixtures__/servicesThread';

const DEMO = 'demo@kestrelvane.example';
const OTHER = 'more@kestrelvane.example';

const services = await startServicesThread();
// The stub is in place before the app's modules load, so that code which reads the global while
// loading gets this class as well.
vi.stubGlobal('WebSocket', WebSocket);

// Sets the services' addresses before the app is loaded, because the app reads them only then.
globalThis.kestrelvaneHost = services.settings;
/**
 * The app's modules need dynamic imports: static ones are hoisted and would run before the
 * addresses above are set.
 */
const { loadKeyResolver } = await import('@kestrelvane/trade_lib');
const { NativeModules } = await import('react-native');
const { reports } = await import('../../web/native/Analytics');
const { callApp } = await import('../../web/native/methodCalls');
const { moveApp } = await import('../../web/phone/AppState');
const { AccountManager } = await import('../account/AccountManager');
const { WebsocketProvider } = await import('../account/WebsocketProvider');
const { PushAnalyticsUtils } = await import('../device/PushAnalyticsUtils');
const { AppState } = await import('./AppState');
const { dispatch } = await import('../store/dispatch');
const { DataProviderConfigure } = await import('./hostServices');
const { MethodChannel } = await import('./MethodChannel');

const { accountWebSocket } = WebsocketProvider;
const receivedOrders: string[] = [];
const responses: { url: string; authorization: unknown; code: unknown }[] = [];
/**
 * Each call of storeSession appends an access token and then a refresh token. The tests pick
 * tokens by position, so this order must stay: index 1 is the first user's access token, index 3
 * the second user's.
 */
const secrets = ['kestrel-demo'];

accountWebSocket.getExchangeOrderObservable().subscribe(({ id }) => receivedOrders.push(id));
/**
 * Records only requests that were answered successfully, since a failed one doesn't reach this
 * handler. It must return the answer, or the app would get undefined instead of its response.
 */
const interceptor = axios.interceptors.response.use((answer) => {
  const { config, data } = answer;
  const { Authorization } = config.headers;
  responses.push({ url: axios.getUri(config), authorization: Authorization, code: data.code });
  return answer;
});

afterAll(() => {
  // The socket is closed while the services still run. The returned promise makes Vitest wait
  // until they have stopped.
  accountWebSocket.close();
  vi.unstubAllGlobals();
  axios.interceptors.response.eject(interceptor);
  return services.stop();
});

/** Stores the tokens and the profile of a signed-in user on the device. Returns the profile. */
async function storeSession(account: string) {
  const session = await services.local('session', { account });
  for (const name of ['account_token', 'account_info_new']) {
    await NativeModules.ConfigModule.setString(name, session[name]);
  }
  // The stored values are JSON texts. They are parsed here only so that the tests know the tokens
  // and the user id.
  const { access, refresh } = JSON.parse(session.account_token);
  secrets.push(access.token, refresh.token);
  return JSON.parse(session.account_info_new);
}

/** Signs in another user without signing out the previous one. */
async function startSession(account: string) {
  AccountManager.shared.kvAccount.forgetTokens();
  const { userId } = await storeSession(account);
  AccountManager.shared.initFromLocal();
  // The new user reaches the store with a delay. After this wait, callers can rely on the store
  // holding that user.
  await vi.waitFor(() => expect(AppState.store.getState().accountInfo.userId).toBe(userId));
}

/**
 * The id also serves as a label: receivedOrders collects the ids, so a failed comparison shows in
 * which phase an order arrived.
 */
const pushOrder = (account: string, id: string) =>
  services.local('push', {
    account,
    channel: 'quilmo_order',
    data: { id, symbol: 'BTC/USDT', type: 'limit', side: 'buy', status: 'open' },
  });

const CONNECTED = 2;
const untilConnected = () =>
  vi.waitFor(() => expect(accountWebSocket.connectionState).toBe(CONNECTED));

const registrations = () => responses.filter(({ url }) => url.includes('sync_device_info'));

it('receives only orders of the signed-in user, and only while the app is in the foreground', async () => {
  // The session is on the device before the start, as it is for a user who signed in earlier. The
  // steps after it keep the order of the real start.
  await storeSession(DEMO);
  AppState.init();
  MethodChannel.init();
  DataProviderConfigure();
  PushAnalyticsUtils.shared.init();
  await untilConnected();
  await pushOrder(DEMO, 'at the start');
  await vi.waitFor(() => expect(receivedOrders).toEqual(['at the start']));

  moveApp('background');
  // The order must not be pushed before the socket has left the connected state, or it could still
  // arrive.
  await vi.waitFor(() => expect(accountWebSocket.connectionState).not.toBe(CONNECTED));
  await pushOrder(DEMO, 'in the background');
  moveApp('foreground');
  await untilConnected();
  await pushOrder(DEMO, 'back in front');
  // A missing order can't be waited for, so a later one marks the end: once it has arrived, the
  // complete list shows that the order from the background was not delivered.
  await vi.waitFor(() => expect(receivedOrders).toEqual(['at the start', 'back in front']));

  // Empties the array in place, because the subscription above keeps adding to this same array.
  receivedOrders.length = 0;
  // On a busy machine, the socket may have connected once more than expected.
  const { connectCount } = accountWebSocket;
  await startSession(OTHER);
  // The connected state alone proves nothing here, since the previous user's connection may still
  // be open. Only a higher count shows that the socket has connected again.
  await vi.waitFor(() => expect(accountWebSocket.connectCount).toBeGreaterThan(connectCount));
  await untilConnected();
  // The other user's order goes first, so that a wrong delivery would be in the list by the time
  // the expected order arrives.
  await pushOrder(DEMO, 'not for this user');
  await pushOrder(OTHER, 'for this user');
  await vi.waitFor(() => expect(receivedOrders).toEqual(['for this user']));

  const { tradingTokenManager } = await loadKeyResolver();
  // Fills the cache by hand. Otherwise it might be empty anyway, and the check for size 0 after
  // the sign-out would prove nothing. The expiry is 900,000 ms, or 15 minutes, ahead, so the token
  // can't run out during the test.
  tradingTokenManager.updateTokenCacheResult('k1', {
    apiKeyId: 'k1',
    apiSecret: new Uint8Array(32),
    swapApiSecret: '',
    tradingToken: 'right to trade',
    awsToken: '',
    tokenExpire: Date.now() + 900_000,
  });
  dispatch('type_account_sign_out', undefined);
  await vi.waitFor(() => expect(accountWebSocket.connectionState).not.toBe(CONNECTED));
  await pushOrder(OTHER, 'after the sign-out');
  await vi.waitFor(() => expect(tradingTokenManager.tokenCacheMap.size).toBe(0));
  // Three registrations are expected: one for the first user, one for the second and one after the
  // sign-out.
  await vi.waitFor(() => expect(registrations()).toHaveLength(3));
  expect(receivedOrders).toEqual(['for this user']);
  const countAfterSignOut = accountWebSocket.connectCount;
  moveApp('background');
  moveApp('foreground');
  // The return to the foreground would reopen the socket for a signed-in user. Without a user in
  // the store, onAppStateChanged doesn't call open(), so the count stays the same.
  expect(accountWebSocket.connectCount).toBe(countAfterSignOut);
});

it('registers the device for each user in turn', () => {
  // The gap skips the first user's refresh token, as only access tokens are sent in the header.
  const [, demoToken, , otherToken] = secrets;
  expect(registrations()).toMatchObject([
    { authorization: demoToken, code: 0 },
    { authorization: otherToken, code: 0 },
    { authorization: undefined, code: 0 },
  ]);
  // The reports still name the second user, although that user has signed out by now.
  expect(reports).toMatchObject({
    userProperties: { user_account_id: '100002', user_account: OTHER, app_age: '0' },
  });
  expect(reports.crashAttributes).toEqual(reports.userProperties);
});

it('registers the device although the connection to the push service is lost at first', async () => {
  const { length } = registrations();
  await services.local('faults', { path: 'sync_device_info', kind: 'cut', times: 1 });
  // The services cut the first attempt, which the interceptor doesn't record. The one additional
  // entry must therefore come from a repeated attempt.
  PushAnalyticsUtils.shared.syncDeviceInfo('token');
  await vi.waitFor(() => expect(registrations()).toHaveLength(length + 1));
});

it('answers the calls of the native part', async () => {
  await startSession(DEMO);
  expect(await callApp('getUserInfo')).toMatchObject({ userId: '100001', id: DEMO });
  expect(await callApp('getAccountInfo')).not.toHaveProperty('id');
  // The session just started added its access token and then its refresh token, so the access
  // token is the second from the end.
  expect(await callApp('getAccessToken')).toEqual({ data: secrets.at(-2) });
  expect(await callApp('getAllKeyID')).toMatchObject({
    data: expect.arrayContaining([{ exchange: 'kucoin', key_id: 'key-100001-kucoin', alias: '' }]),
  });
  // The names of the calls are case-sensitive: a wrong spelling must reject instead of returning
  // nothing.
  await expect(callApp('getuserinfo')).rejects.toThrow();
});

it('leaves no token or password where others could read it', async () => {
  const { createAsyncStorage } = await import('@react-native-async-storage/async-storage');
  const read = async (name: string) => {
    const storage = createAsyncStorage(name);
    return storage.getMany(await storage.getAllKeys());
  };
  const storedValues = [await read('kestrelvane'), await read('kestrelvane-settings')];
  // Makes sure that both stores were really read. If they were empty, the search below would find
  // no secret and pass without having checked anything.
  for (const values of storedValues) expect(values).toHaveProperty('account_info_new');
  const readable = JSON.stringify([
    storedValues,
    { ...localStorage },
    { ...sessionStorage },
    reports,
    responses.map(({ url }) => url),
  ]);
  expect(secrets.filter((secret) => readable.includes(secret))).toEqual([]);
  // One initial entry and two tokens from each of three sessions make 7. A lower number would mean
  // that the search has missed some.
  expect(secrets).toHaveLength(7);
});
