import { AccountWebSocket } from '@kestrelvane/trade_lib';

/**
 * The app's only account socket. The services send updates of the user's orders and bots over it.
 */
export const WebsocketProvider = { accountWebSocket: new AccountWebSocket({}) } as const;
