/*
 * Serves the futures calls that place, cancel and list orders, and that list incomes and trades.
 * Each handler finds the account of the calling key in the shared state, and the order records
 * there are the source for open orders, closed orders and trades alike. New orders are checked
 * here and then handed to placeFuturesOrder, while matchFutures goes over the state every second.
 * The lists are filtered by symbol, turned into records for clients and cut into pages by page.
 */
import { shownTime } from '../clock';
import { decimalText, positiveAmount } from '../core/amounts';
import { matchesFilter } from '../core/matchesFilter';
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, flag, oneOf, optional, record } from '../core/shapes';
import { futuresOf, matchesSymbol } from './account';
import { futuresOrderRecord, matchFutures, placeFuturesOrder } from './orders';

/**
 * Both prices are optional here, because whether an order needs them depends on its type. The
 * handler checks that after reading.
 */
const readOrder = record({
  symbol: filledText,
  amount: positiveAmount,
  side: oneOf('buy', 'sell'),
  type: oneOf('limit', 'market', 'stop', 'stop_market', 'take_profit', 'take_profit_market'),
  reduce_only: flag,
  price: optional(positiveAmount),
  stop_price: optional(positiveAmount),
  time_in_force: optional(oneOf('GTC', 'IOC', 'FOK', 'GTX')),
  working_type: optional(oneOf('MARK_PRICE', 'CONTRACT_PRICE')),
});

/**
 * Returns one page of a list, the newest rows first. The page contains the rows just before
 * `since`, or just after it when `direct` is "next". Times are in milliseconds.
 */
function page<Row>(
  rows: readonly Row[],
  query: URLSearchParams,
  timeOf: (row: Row) => number,
): Row[] {
  // A missing since becomes 0, which means no limit in time: the first page then starts at the
  // newest row.
  const since = Number(query.get('since'));
  const limit = Number(query.get('limit') || 50);
  // toSorted returns a copy, so the caller's rows keep their order. Rows of equal time stay in
  // sequence here and are reversed with the rest.
  const oldestFirst = rows.toSorted((one, other) => timeOf(one) - timeOf(other));
  if (query.get('direct') === 'next') {
    const newer = oldestFirst.filter((row) => timeOf(row) > since);
    // Cut before reversing, to keep the rows nearest to since. For times 1, 2, 3, 4 with since 1
    // and limit 2, this takes 2, 3 and returns 3, 2; cutting afterwards would return 4, 3 and skip
    // 2.
    return newer.slice(0, limit).reverse();
  }
  const older = oldestFirst.filter((row) => since === 0 || timeOf(row) < since);
  // Here the nearest rows are the newest, so reverse first: since 4 and limit 2 give 3, 2.
  return older.reverse().slice(0, limit);
}

export function futuresTrading({ router, state, everySecond }: Services): void {
  const rules = { access: 'signedPath' } as const;
  everySecond(() => matchFutures(state));

  router.post('futureApiHost', '/order/', rules, ({ key, body }) => {
    const payload = body(readOrder);
    // The types that contain "market" fill without a price of their own; limit, stop and
    // take_profit need one.
    if (!payload.type.includes('market') && payload.price === undefined) {
      refuse(refusalCode.malformed, `a ${payload.type} order needs a price`);
    }
    // The pattern must match the whole type: stop_market and take_profit_market contain "market"
    // too, but do need a stop price.
    if (!/^(limit|market)$/.test(payload.type) && payload.stop_price === undefined) {
      refuse(refusalCode.malformed, `a ${payload.type} order needs a stop_price`);
    }
    const { id } = placeFuturesOrder(state, futuresOf(state, key), {
      symbol: payload.symbol,
      side: payload.side,
      type: payload.type,
      amount: payload.amount,
      price: payload.price,
      stopPrice: payload.stop_price,
      workingType: payload.working_type,
      reduceOnly: payload.reduce_only,
    });
    return answer({ id });
  });
  router.delete('futureApiHost', '/order/:id/', rules, (call) => {
    const id = call.parameter('id');
    const order = futuresOf(state, call.key).orders.find((each) => each.id === id);
    // An unknown id, an order of another key and an order that is no longer open all get the same
    // refusal. After it, order is known to exist.
    if (order?.status !== 'open') refuse(refusalCode.malformed, 'Unknown order sent.');
    // Changes the order in the shared state, so it moves from the open to the closed orders at
    // once.
    order.status = 'canceled';
    return answer({ id });
  });
  for (const path of ['/open_orders/', '/closed_orders/'] as const) {
    const wantsOpen = path === '/open_orders/';
    router.get('futureApiHost', path, rules, ({ key, query }) => {
      // Both paths share this filter: an order with any status but "open" counts as closed.
      const orders = futuresOf(state, key).orders.filter(
        ({ status, symbol }) => (status === 'open') === wantsOpen && matchesSymbol(query, symbol),
      );
      const records = orders.map((order) => futuresOrderRecord(state, order));
      return answer(page(records, query, ({ timestamp }) => timestamp));
    });
  }

  router.get('futureApiHost', '/income/', rules, ({ key, query }) => {
    const account = futuresOf(state, key);
    const incomes = account.incomes.filter(
      ({ symbol, type }) =>
        matchesSymbol(query, symbol) && matchesFilter(query.get('income_type'), type),
    );
    const records = incomes.map((income) => ({
      asset: account.coin,
      income: decimalText(income.amount),
      income_type: income.type,
      symbol: income.symbol,
      time: shownTime(state, income.time),
      tran_id: income.id,
      trade_id: income.id,
    }));
    // Pages go by the shown time, since that is the time clients receive and send back as since.
    return answer(page(records, query, ({ time }) => time));
  });
  router.get('futureApiHost', '/trades/', rules, ({ key, query }) => {
    const account = futuresOf(state, key);
    // An order gives at most one trade, under the order's own id. Orders without a time of filling
    // give an empty array, which flatMap drops.
    const trades = account.orders.flatMap(({ filledAt, ...order }) =>
      filledAt !== undefined && matchesSymbol(query, order.symbol)
        ? {
            id: order.id,
            symbol: order.symbol,
            side: order.side,
            price: decimalText(order.average),
            amount: decimalText(order.filled),
            fee: { cost: decimalText(order.fee), currency: account.coin },
            timestamp: shownTime(state, filledAt),
            realized_pnl: decimalText(order.realizedProfit),
          }
        : [],
    );
    return answer(page(trades, query, ({ timestamp }) => timestamp));
  });
}
