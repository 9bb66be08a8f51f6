import { usesFuturesAccount } from '../bots/botTypes';
import { refusalCode, refuse } from '../core/reply';
import { isContract } from '../markets/prices';
import type { ServicesState, SpotOrder, VaultKey } from '../state';
import { spotOrderRecord } from './orders';

interface OrderQuery {
  /** Whether the list includes the trades of the key's bots. */
  readonly withBots: boolean;
  readonly states: readonly SpotOrder['status'][];
  readonly symbol?: string;
  /** The id of the order next to which the page begins. The page doesn't include it. */
  readonly fromId?: string;
  readonly limit?: number;
  /** The direction of the page. "prev": orders older than `fromId`; "next": newer ones. */
  readonly direct?: string;
}

const PAGE_SIZE = 100;
/** Like many exchanges, sends shorter pages than a client may request. */
const MAX_PAGE_SIZE = 500;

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
    .filter(({ keyId, type }) => keyId === id && !usesFuturesAccount(type))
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

/** Returns the orders beside the one with the id `fromId`, from a list with the newest first. */
function besideOrder(orders: readonly SpotOrder[], fromId: string, isNewerPage: boolean) {
  const index = orders.findIndex(({ id }) => id === fromId);
  if (index < 0) refuse(refusalCode.malformed, `the key has no order ${fromId}`);
  return isNewerPage ? orders.slice(0, index) : orders.slice(index + 1);
}

/** Returns one page of a key's orders, the newest first. */
export function listOrders(
  state: ServicesState,
  key: VaultKey,
  { withBots, states, symbol, fromId, limit = PAGE_SIZE, direct }: OrderQuery,
) {
  const pageSize = Math.min(limit, MAX_PAGE_SIZE);
  const allOrders = withBots
    ? [...tradesOfBots(state, key), ...state.spotOrders].sort((a, b) => a.createdAt - b.createdAt)
    : state.spotOrders;
  const ordersOfKey = allOrders.filter(({ keyId }) => keyId === key.id).reverse();
  const isNewerPage = direct?.toLowerCase() === 'next';
  // Find `fromId` before filtering: the order may have been filled or cancelled since the client
  // has read its page.
  const orders = (fromId ? besideOrder(ordersOfKey, fromId, isNewerPage) : ordersOfKey).filter(
    ({ status, base, quote }) =>
      states.includes(status) && (!symbol || symbol.toUpperCase() === `${base}/${quote}`),
  );
  const page = fromId && isNewerPage ? orders.slice(-pageSize) : orders.slice(0, pageSize);
  return page.map((order) => spotOrderRecord(state, order));
}
