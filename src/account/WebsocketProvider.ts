import { AccountWebSocket } from '@kestrelvane/trade_lib';

/** Holds the one socket on which the services tell what happens to the user's orders and bots. */
export const WebsocketProvider = { accountWebSocket: new AccountWebSocket({}) } as const;
