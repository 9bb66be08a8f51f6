import { isContract } from '../bots/heldByBots';
import { tradesFutures } from '../bots/kinds';
import { refusalCode, refuse } from '../core/reply';
import type { ServicesState, SpotOrder, VaultKey } from '../state';
import { spotOrderRecord } from './orders';

interface OrderQuery {
  /** Whether the list includes the trades of the key's bots. */
  readonly withBots: boolean;
  readonly states: readonly SpotOrder['status'][];
  readonly symbol?: string | undefined;
  /** The id of the order next to which the page begins. The page doesn't include it. */
  readonly fromId?: string | undefined;
  readonly limit?: number | undefined;
  /** The direction of the page. "prev": orders older than `fromId`; "next": newer ones. */
  readonly direct?: string | undefined;
}

const PAGE_SIZE = 100;

export function readOrderQuery(query: URLSearchParams): Omit<OrderQuery, 'states'> {
  const fromId = query.get('from_id') ?? undefined;
  const direct = query.get('direct') ?? undefined;
  if (fromId && !direct) refuse(refusalCode.malformed, 'from_id needs a direction');
  return {
    withBots: query.get('include_strategy') === 'true',
    symbol: query.get('symbol') ?? undefined,
    fromId,
    limit: Number(query.get('limit')) || undefined,
    direct,
  };
}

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

/** Returns one page of the orders. They must be sorted, the newest first. */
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

/** Returns the orders of a key, the newest first. */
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
