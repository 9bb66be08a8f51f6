/*
 * Takes a bot of each type in newBots through its whole life against the local services: create,
 * list, follow over the socket, read details, cancel. The services start once for all types, while
 * the subscription and the connection flag are reset after each test. The order of steps matters:
 * the socket must be open before the bot is created, and the service's time is moved on before
 * pushed changes are expected.
 */
import type { Subscription } from 'rxjs';
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';
import { WebSocket } from 'ws';
import { startLocalServices } from '../__fixtures__/localServices';
import type { ExchangeOrderType } from '../enums/tradeEnums';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { newBots } from './__fixtures__/newBots';
import { answerOf, BOT_USER, tradeAPIOf } from './__fixtures__/tradeAPI';
import type { BotListStatus } from './botPages';

let services: Awaited<ReturnType<typeof startLocalServices>>;
let subscription: Subscription | undefined;
let isConnected = false;

// The global WebSocket is replaced first, so that the app finds the one from "ws" when it starts.
beforeAll(async () => {
  vi.stubGlobal('WebSocket', WebSocket);
  services = await startLocalServices();
  await services.startAppOf(BOT_USER, {
    // The log is how the test learns that the socket is open. Once set, the flag stays true
    // whatever lines follow.
    log: (_level, _tag, line) => {
      isConnected ||= line.endsWith('open()');
    },
  });
});
// Without the reset, the next test would take the previous connection for its own and not wait.
afterEach(() => {
  subscription?.unsubscribe();
  isConnected = false;
});
// Returns the result of stop, so that vitest waits for it if it is a promise.
afterAll(() => {
  vi.unstubAllGlobals();
  return services.stop();
});

it.each(Object.entries(newBots))(
  'creates, lists, follows and cancels a bot of type %s',
  async (name, requestAt) => {
    // A trailing sell is created by its own request but listed as a "trailing_stop", so the later
    // queries must use that type.
    const type = (name === 'trailing_sell' ? 'trailing_stop' : name) as ExchangeOrderType;
    const api = tradeAPIOf(name === 'future_grid' ? 'binance' : 'quilmo.v2');
    const pushedBots: ExchangeOrder[] = [];
    subscription = api.getWebSocketMarketBotOrders(api.market).subscribe((orders) => {
      pushedBots.push(...orders);
    });
    // Pushes aren't repeated for a late listener here, so the test waits before it creates the
    // bot.
    await vi.waitFor(() => expect(isConnected).toBe(true));
    const ticker = await answerOf(api.queryRestSymbolTicker('ETH', 'USDT'));

    const { orderId: id } = await answerOf(api.createOrderObservable(requestAt(ticker.latest)));
    // Looks at the first page of the list only, narrowed to the bot's type and status.
    const find = async (status: BotListStatus) => {
      const page = await answerOf(api.queryAllBotOrdersV4({ status, orderTypes: [type] }));
      return page.orders.find((order) => order.id === id);
    };
    const listed = await find('running');
    expect(listed).toMatchObject({ orderType: type, isRunning: true });
    // Never reached without a bot, since the check above fails then; it narrows the type for the
    // cancel call.
    if (!listed) return;

    await services.local('time', { seconds: 15 });
    const changes = () => pushedBots.filter((order) => order.id === id);
    // Asks for at least two pushes about this bot. Those about the user's other bots are filtered
    // out.
    await vi.waitFor(() => expect(changes().length).toBeGreaterThan(1));
    const details = await answerOf(api.getQueryGridBasicInfoObservable(id, type));
    expect(details.gridOrder).toMatchObject({ id, orderType: type, isRunning: true });

    expect(await answerOf(api.cancelOrderObservable(listed, { close_note: 'done' }))).toBe(id);
    await services.local('time', { seconds: 15 });
    // Only the latest push counts, because the earlier ones still describe the running bot.
    await vi.waitFor(() => expect(changes().at(-1)).toMatchObject({ isRunning: false }));
    expect(await find('running')).toBeUndefined();
    expect(await find('finished')).toMatchObject({ id, isRunning: false });
  },
);
