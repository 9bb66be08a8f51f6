import { isContract } from '../bots/heldByBots';
import { tradesFutures } from '../bots/kinds';
import type { ServicesState, SpotOrder, VaultKey } from '../state';
import { spotOrderRecord } from './orders';

interface OrderQuery {
  /** Lists the trades of the key's bots, too. */
  readonly withBots: boolean;
  readonly states: readonly SpotOrder['status'][];
  readonly symbol?: string | undefined;
  /** The order beside which the page begins; it isn't listed again. */
  readonly fromId?: string | undefined;
  readonly limit?: number | undefined;
  /** "prev" goes on to older orders, "next" to newer ones. */
  readonly direct?: string | undefined;
}

const PAGE = 100;

/** The query of the V2 routes. */
export const queryOf = (query: URLSearchParams): Omit<OrderQuery, 'states'> => ({
  withBots: query.get('include_strategy') === 'true',
  symbol: query.get('symbol') ?? undefined,
  fromId: query.get('from_id') ?? undefined,
  limit: Number(query.get('limit') ?? 0) || undefined,
  direct: query.get('direct') ?? undefined,
});

/** What bots have traded on the spot account of a key, as its exchange tells it. */
const tradesOfBots = ({ bots }: ServicesState, { id, userId, exchange }: VaultKey): SpotOrder[] =>
  bots
    .filter(({ keyId, type }) => keyId === id && !tradesFutures(type))
    .flatMap(({ ledger }) => ledger.trades)
    .filter(({ base }) => !isContract(base))
    .map(({ placedAt, filledAt, ...trade }) => ({
      ...trade,
      userId,
      keyId: id,
      exchange,
      createdAt: placedAt,
      tradedAt: filledAt,
      status: 'closed',
      filled: trade.amount,
      cost: trade.amount * trade.price,
      fee: trade.side === 'buy' ? trade.fee / trade.price : trade.fee,
    }));

/** Newest first. */
export function listOrders(state: ServicesState, key: VaultKey, query: OrderQuery) {
  const { states, symbol, fromId, limit = PAGE, direct = 'prev', withBots } = query;
  const listed = withBots
    ? [...tradesOfBots(state, key), ...state.spotOrders].sort((a, b) => a.createdAt - b.createdAt)
    : state.spotOrders;
  const orders = listed
    .filter(
      (order) =>
        order.keyId === key.id &&
        states.includes(order.status) &&
        (!symbol || symbol.toUpperCase() === `${order.base}/${order.quote}`),
    )
    .reverse();
  const from = fromId ? orders.findIndex(({ id }) => id === fromId) : -1;
  const page =
    fromId && direct.toLowerCase() === 'next'
      ? orders.slice(Math.max(0, from - limit), Math.max(0, from))
      : orders.slice(from + 1, from + 1 + limit);
  return page.map((order) => spotOrderRecord(state, order));
}
