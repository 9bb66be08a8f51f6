import { constants, createDecipheriv, createHmac, publicEncrypt } from 'node:crypto';
import { WebSocket } from 'ws';
import type { RunningServices } from '../index';
import { commonParameters } from './commonParameters';
import { fetchHostSettings } from './fetchHostSettings';

const aesKey = 'ABCDEFGHabcdefhijkmnprstwxyz2345';

// biome-ignore lint/suspicious/noExplicitAny: each test knows the shape of its responses
type Answer = any;

interface Token {
  readonly token: string;
  readonly secret: string;
}

/**
 * Connects a test to running services. Changes made through this connection look to the app like
 * changes on another device of the user.
 */
export async function connectTrading({ port }: Pick<RunningServices, 'port'>) {
  const host = `127.0.0.1:${port}`;
  const { uploadPublicKey } = await fetchHostSettings(`http://${host}`);

  async function send(
    method: string,
    path: string,
    headers: object,
    body?: string,
  ): Promise<Answer> {
    const answer = await fetch(`http://${host}${path}`, {
      method,
      headers: { 'Content-Type': 'application/json', ...headers },
      ...(body === undefined ? {} : { body }),
    });
    return answer.json();
  }
  const local = (method: string, name: string, body?: object) =>
    send(method, `/local/${name}`, {}, body && JSON.stringify(body));

  /**
   * Signs a user in, and fetches trading tokens for the user's API key on this exchange. Returns
   * functions that send requests with them. With the scheme "https" they sign like a client that
   * comes through an https proxy.
   */
  async function trader(account: string, exchange: string, scheme: 'http' | 'https' = 'http') {
    const session = await local('POST', 'session', { account });
    const userToken: string = JSON.parse(session.account_token).access.token;
    const withCommon = (path: string, query = '') =>
      `${path}?${query}${query && '&'}${commonParameters}`;

    const bots = (method: string, path: string, body?: object, query = '') =>
      send(
        method,
        withCommon(`/strategy/v1.8${path}`, query),
        { Authorization: userToken },
        body && JSON.stringify(body),
      );
    const keys = (await bots('GET', '/key/get_all')).data;
    const keyId: string = keys.find((key: Answer) => key.exchange === exchange).key_id;

    const encryptedAesKey = publicEncrypt(
      { key: uploadPublicKey, padding: constants.RSA_PKCS1_PADDING },
      Buffer.from(aesKey),
    ).toString('base64');
    const { data } = await send(
      'POST',
      withCommon('/apis/eapi/v1/trade_token/'),
      { Authorization: `Bearer ${userToken}` },
      JSON.stringify({ key_ids: [keyId], secret: encryptedAesKey }),
    );
    const decryptToken = ({ token, api_secret }: Answer): Token => {
      const decipher = createDecipheriv('aes-256-cbc', aesKey, aesKey.slice(0, 16));
      return {
        token,
        secret: decipher.update(api_secret, 'base64', 'utf8') + decipher.final('utf8'),
      };
    };
    const spot = decryptToken(data.spot ?? data[keyId]);
    const swap = decryptToken(data.swap ?? data[keyId]);

    const signature = (secret: string, covered: string) => {
      const Timestamp = String(Date.now());
      const hash = createHmac('sha256', secret).update(covered + Timestamp);
      return { Timestamp, Signature: hash.digest('base64') };
    };

    return {
      keyId,
      bots,
      /**
       * Creates a bot on this API key. The server stores `data` as the bot's parameters,
       * `kv_order_data`.
       */
      create: (path: string, type: string, base: string, data: object, more: object = {}) =>
        bots('POST', path.replace(':type', type), {
          key_id: keyId,
          exchange,
          base,
          quote: 'USDT',
          note: null,
          copy_from: null,
          copy_type: null,
          kv_order_type: type,
          kv_order_data: data,
          ...more,
        }),
      /**
       * Sends a signed request to the trade RPC service. `forge` can change the body after it was
       * signed, to test that the service notices.
       */
      rpc(path: string, request: object, forge = (body: string) => body) {
        const target = withCommon(`/api${path}`);
        const body = JSON.stringify(request);
        const headers = signature(spot.secret, `POST${scheme}://${host}${target}${body}`);
        const tokens = { Authorization: userToken, 'Trade-Token': spot.token };
        return send('POST', target, { ...tokens, ...headers }, forge(body));
      },
      /**
       * Sends a signed request to the V2 API. A path that begins with `/apis/fapi/` goes to the
       * futures account.
       */
      v2(method: string, path: string, query = '', request?: object) {
        const { token, secret } = path.includes('/fapi') ? swap : spot;
        const target = withCommon(path, query);
        const body = request && JSON.stringify(request);
        const signedHost = scheme === 'http' ? `//${host}` : '';
        const headers = signature(secret, `${method}${signedHost}${target}${body ?? ''}`);
        return send(method, target, { Authorization: `Bearer ${token}`, ...headers }, body);
      },
      signOut: () =>
        send(
          'POST',
          withCommon('/account/account/logout'),
          {},
          JSON.stringify({ access_token: userToken, version: '2.0' }),
        ),
      /**
       * Opens one of the user's WebSockets. Returns a list to which every frame is added when it
       * arrives.
       */
      async listen(path: '/account-stream/user' | '/order-stream/orders'): Promise<Answer[]> {
        const events: Answer[] = [];
        const socket = new WebSocket(`ws://${host}${path}?tk=${userToken}`);
        socket.on('message', (frame) => events.push(JSON.parse(frame.toString())));
        await new Promise((resolve) => socket.once('open', resolve));
        return events;
      },
      /** The bots, orders and keys that the server stores for this user. */
      fetchServerState: () => local('GET', `orders?account=${account}`),
    };
  }

  return {
    local,
    trader,
    advanceTime: (seconds: number) => local('POST', 'time', { seconds }),
    setPrice: (base: string, price: number) => local('POST', 'price', { base, price }),
    reset: () => local('POST', 'reset', {}),
  };
}

export async function startTrading() {
  // Import the services only here, not at the top: tests of screens use this file, too, but can't
  // load the services. They run the services in a thread instead.
  const { startServices } = await import('../index');
  const services = await startServices({ port: 0, quiet: true });
  return { ...(await connectTrading(services)), close: () => services.close() };
}

export type Trading = Awaited<ReturnType<typeof startTrading>>;
export type Trader = Awaited<ReturnType<Trading['trader']>>;
