/*
 * Sorts bots by state and by pair, and picks the part that the list shows. updateOrderList puts an
 * order into `all` and into either `current` or `others` of each group that its state belongs to.
 * getOrderListData translates the chosen status and pair scope into the keys of that result;
 * without a result, its section is empty.
 */
import { type ExchangeOrder, ExchangeOrderStatus } from '@kestrelvane/trade_lib';
import { staysInList } from '../card/retryableBot';
import { OrderListStatus, OrderPairType } from '../types/tradeEnums';
import type { OrderSection } from './cardTickerHooks';
import { unique } from './unique';

export interface SelectedPair {
  base: string;
  quote: string;
  baseDisplay: string;
}

interface PairGroups {
  all: ExchangeOrder[];
  /** The orders of the selected pair. */
  current: ExchangeOrder[];
  others: ExchangeOrder[];
}

export interface BotOrderSections {
  running: PairGroups;
  history: PairGroups;
  /** Stopped bots that can be started again. `running` and `history` contain them, too. */
  retry: PairGroups;
}

const groupsOf = (order: ExchangeOrder): readonly (keyof BotOrderSections)[] => {
  switch (order.state) {
    case ExchangeOrderStatus.submitted:
    case ExchangeOrderStatus.canceling:
      return ['running'];
    case ExchangeOrderStatus.closed:
    case ExchangeOrderStatus.filled:
      return ['history'];
    case ExchangeOrderStatus.canceled:
      // A stopped bot that can be restarted counts three times. If it has the selected pair, it
      // ends up in `all` and `current` of each group, which makes six entries; other canceled bots
      // only get the two in `history`.
      return staysInList(order) ? ['retry', 'history', 'running'] : ['history'];
    default:
      return [];
  }
};

/**
 * Creates new arrays for each group, because updateOrderList pushes into them: a shared object
 * would mix the groups.
 */
const noOrders = (): PairGroups => ({ all: [], current: [], others: [] });

/** Groups the orders by their state, and separates those of the selected pair. */
export const updateOrderList = (
  orders: readonly ExchangeOrder[],
  { baseDisplay, quote }: SelectedPair,
): BotOrderSections => {
  const sections = { running: noOrders(), history: noOrders(), retry: noOrders() };
  const selectedQuote = quote.toUpperCase();
  for (const order of orders) {
    // The case matters for the base but not for the quote: `usdt` matches `USDT`, while `btc`
    // doesn't match `BTC`.
    const isSelected =
      order.baseDisplay === baseDisplay && order.quote.toUpperCase() === selectedQuote;
    for (const group of groupsOf(order)) {
      sections[group].all.push(order);
      sections[group][isSelected ? 'current' : 'others'].push(order);
    }
  }
  return sections;
};

const groupOfScope = {
  [OrderPairType.all]: 'all',
  [OrderPairType.current]: 'current',
  [OrderPairType.other]: 'others',
} as const;

const groupOfStatus = {
  [OrderListStatus.running]: 'running',
  [OrderListStatus.history]: 'history',
} as const;

/** The orders that the list shows, as a single section. */
export const getOrderListData = (
  status: OrderListStatus,
  pairScope: OrderPairType,
  sections?: BotOrderSections,
): [OrderSection<ExchangeOrder>] => {
  const orders = sections?.[groupOfStatus[status]][groupOfScope[pairScope]] ?? [];
  return [{ title: 'trading_placed_order', data: unique(orders, 'id') }];
};
