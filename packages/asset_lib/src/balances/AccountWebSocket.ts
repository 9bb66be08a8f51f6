/*
 * Turns the messages of the account's web socket into typed pushes and offers one stream for each
 * kind. `connect` fetches a token and opens the socket, `isFrame` drops messages of other channels
 * or without an object as data, and `readFrame` converts the rest. The public streams read from
 * the multicast subject of the base class and pick out their own property.
 */
import {
  type ExchangeOrder,
  getTradeDependencyInstance,
  isObject,
  isRecordWith,
  requestWithRetry,
  tryConvertOrder,
} from '@kestrelvane/trade_lib';
import { concatMap, defer, filter, map, type Observable, take } from 'rxjs';
import { BaseWebSocket } from './BaseWebSocket';
import { type BalanceFrameData, type BalancePushData, parseBalanceData } from './balancePushes';

export const SubscribeType = {
  exchangeOrder: 'quilmo_order',
  botOrder: 'kv_order',
  announcement: 'web_notice',
  balance: 'balance',
} as const;

/**
 * A change of an account that the server has pushed. Exactly one of the three properties is set.
 */
export interface AccountPush {
  exchangeOrder?: ExchangeOrder;
  botOrder?: ExchangeOrder;
  balance?: BalancePushData;
}

type OrderData = Parameters<typeof tryConvertOrder>[0];

type Frame =
  | { channel: typeof SubscribeType.balance; data: BalanceFrameData }
  | {
      channel: typeof SubscribeType.exchangeOrder | typeof SubscribeType.botOrder;
      data: OrderData;
    };

/**
 * Typed as `unknown` so that `includes` accepts whatever a message holds. A channel added here
 * also needs a member in `Frame` and a case in `readFrame`. Announcements are not listed, so their
 * messages are dropped.
 */
const channels: readonly unknown[] = [
  SubscribeType.balance,
  SubscribeType.exchangeOrder,
  SubscribeType.botOrder,
];

/**
 * Checks only that `data` is an object, not its fields.
 */
const isFrame = isRecordWith<Frame>({
  channel: (channel) => channels.includes(channel),
  data: isObject,
});

function readFrame({ channel, data }: Frame): AccountPush {
  switch (channel) {
    case SubscribeType.balance:
      return { balance: parseBalanceData(data) };
    case SubscribeType.exchangeOrder:
      return { exchangeOrder: tryConvertOrder(data) };
    case SubscribeType.botOrder:
      return { botOrder: tryConvertOrder(data) };
  }
}

const present = <T>(value: T | undefined): value is T => value !== undefined;

/** Receives changes of an account's orders, bots and balance. No screen uses this socket today. */
export class AccountWebSocket extends BaseWebSocket<AccountPush> {
  readonly parseBalanceData = parseBalanceData;

  /**
   * The retry helper gets a function, not an observable, so that it can call `connect` anew.
   */
  protected getDataObservableImpl(): Observable<AccountPush> {
    return requestWithRetry(() => this.connect(), { name: 'AccountWebSocket' }).pipe(
      filter(isFrame),
      map(readFrame),
    );
  }

  protected reportState(): void {}

  /**
   * Pushes of the other kinds have no `exchangeOrder`: they become `undefined` and are filtered
   * out.
   */
  getExchangeOrderObservable(): Observable<ExchangeOrder> {
    return this.getMulticastSubject().pipe(
      map((push) => push.exchangeOrder),
      filter(present),
    );
  }

  getBotOrderObservable(): Observable<ExchangeOrder> {
    return this.getMulticastSubject().pipe(
      map((push) => push.botOrder),
      filter(present),
    );
  }

  getBalancePushObservable(): Observable<BalancePushData> {
    return this.getMulticastSubject().pipe(
      map((push) => push.balance),
      filter(present),
    );
  }

  /**
   * Opens the socket. Gets the account token again for each attempt, since it may have been renewed
   * meanwhile.
   */
  private connect(): Observable<unknown> {
    // `defer` asks for the token on subscription, not when `connect` is called. A rejected promise
    // becomes an error of the stream.
    return defer(() => getTradeDependencyInstance().getAccessToken()).pipe(
      take(1),
      concatMap((token) => {
        const { accountWebSocketHost } = getTradeDependencyInstance().getRunTimeHost();
        const { exchange } = this.webSocketConfig;
        // An exchange `x` adds `&exchange=x`; without one, the parameter is left out.
        const filtered = exchange ? `&exchange=${exchange}` : '';
        return this.getWebSocketSubject(
          `${accountWebSocketHost}/user?channel=balance&tk=${token}${filtered}`,
        );
      }),
    );
  }
}
