import { isContract } from '../bots/heldByBots';
import { tradesFutures } from '../bots/kinds';
import type { ServicesState, SpotOrder, VaultKey } from '../state';
import { spotOrderRecord } from './orders';

interface OrderQuery {
  /** Includes the trades of the key's bots. */
  readonly withBots: boolean;
  readonly states: readonly SpotOrder['status'][];
  readonly symbol?: string | undefined;
  /** The page begins beside this order, and doesn't include it. */
  readonly fromId?: string | undefined;
  readonly limit?: number | undefined;
  /** "prev": the page of orders older than `fromId`; "next": of newer ones. */
  readonly direct?: string | undefined;
}

const PAGE_SIZE = 100;

/** Reads the query parameters of the V2 routes. */
export const readOrderQuery = (query: URLSearchParams): Omit<OrderQuery, 'states'> => ({
  withBots: query.get('include_strategy') === 'true',
  symbol: query.get('symbol') ?? undefined,
  fromId: query.get('from_id') ?? undefined,
  limit: Number(query.get('limit') ?? 0) || undefined,
  direct: query.get('direct') ?? undefined,
});

/** The trades of the bots on a key's spot account, in the form of manual orders. */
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

/** `orders` are sorted, newest first. */
function pageOf(
  orders: readonly SpotOrder[],
  { fromId, limit = PAGE_SIZE, direct = 'prev' }: OrderQuery,
): readonly SpotOrder[] {
  if (!fromId) return orders.slice(0, limit);
  const index = orders.findIndex(({ id }) => id === fromId);
  const isKnown = index >= 0;
  if (direct.toLowerCase() === 'next') {
    return isKnown ? orders.slice(Math.max(0, index - limit), index) : [];
  }
  const start = isKnown ? index + 1 : 0;
  return orders.slice(start, start + limit);
}

/** The key's orders, newest first. */
export function listOrders(state: ServicesState, key: VaultKey, query: OrderQuery) {
  const { states, symbol, withBots } = query;
  const allOrders = withBots
    ? [...tradesOfBots(state, key), ...state.spotOrders].sort((a, b) => a.createdAt - b.createdAt)
    : state.spotOrders;
  const orders = allOrders
    .filter(
      (order) =>
        order.keyId === key.id &&
        states.includes(order.status) &&
        (!symbol || symbol.toUpperCase() === `${order.base}/${order.quote}`),
    )
    .reverse();
  return pageOf(orders, query).map((order) => spotOrderRecord(state, order));
}
