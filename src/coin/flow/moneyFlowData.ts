import {
  isNumber,
  isRecord,
  isRecordWith,
  listOf,
  ObservableUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { forkJoin, map, type Observable } from 'rxjs';
import { getHostConfig } from '../../device/HostConfigManager';
import { findTargetItem } from '../../markets/findTargetItem';
import { DAY } from '../../widgets/times';
import { useCoinQuery } from '../useCoinQuery';

/** In this file, all amounts are in dollars and all times in seconds since 1970. */

export type OrderSize = 'big' | 'normal' | 'small';

/**
 * The purchases (`bids`) and sales (`asks`) of a coin in the last day, by the size of the orders.
 */
export interface MoneyPieData {
  total: string;
  vols: string;
  bids: Readonly<Record<OrderSize, number>>;
  asks: Readonly<Record<OrderSize, number>>;
}

export interface MoneyFlowPoint {
  timestamp: number;
  /** Net inflow (purchases minus sales) of the 15 minutes that begin at `timestamp`. */
  flow: number;
  /** Net inflow since the first point. */
  flowTotal: number;
  price: number;
}

export interface DailyMoneyFlow {
  t: number;
  bids: number;
  asks: number;
}

/** Returned instead of data when the service has too little data on the coin. */
export const NO_DATA = 'no data';

/** The number of days in the weekly overview. */
export const DAYS = 7;

const get = (path: string, query: Record<string, string | number>): Observable<unknown> =>
  ObservableUtils.get<unknown>(`${getHostConfig().tradeHost}/${path}`, query);

const isMoneyPieData = isRecordWith<MoneyPieData>({ bids: isRecord, asks: isRecord });

const fetchDistribution = (coin: string) =>
  get('query_coin_capital_pie', { market: 'all', coin, hour: 24 }).pipe(
    map((data) => {
      if (!isMoneyPieData(data)) return NO_DATA;
      const hasNoTrades = data.total === '0.00' && data.vols === '0.00';
      return hasNoTrades ? NO_DATA : data;
    }),
  );

interface FlowSlot {
  t: number;
  f: string | number;
}

interface PastPrice {
  date: number;
  price: number;
}

const isFlowSlot = isRecordWith<FlowSlot>({ t: isNumber });
const isPastPrice = isRecordWith<PastPrice>({ date: isNumber });
const isDailyMoneyFlow = isRecordWith<DailyMoneyFlow>({ t: isNumber });

/** Adds to the net inflow of each 15 minutes the total so far and the coin's price at that time. */
export function moneyFlowPoints(
  slots: readonly FlowSlot[],
  prices: readonly PastPrice[],
): MoneyFlowPoint[] {
  let flowTotal = 0;
  return slots.map(({ t, f }) => {
    const flow = new SafeDecimal(f).toNumber();
    flowTotal += flow;
    return {
      timestamp: t,
      flow,
      flowTotal,
      price: findTargetItem(prices, t, 'date')?.price ?? 0,
    };
  });
}

const fetchFlows = (coin: string, end: number) => {
  const start = end - DAY;
  return forkJoin([
    get('query_coin_capital_flow', {
      market: 'all',
      tmunit: '15m',
      coin,
      start,
      end,
    }),
    ObservableUtils.get<unknown>(`${getHostConfig().klineHost}/query_coinmarket_cap_kline`, {
      coin_name: coin,
      start,
      end,
      interval: 2,
    }),
  ]).pipe(
    map(([flows, prices]) =>
      moneyFlowPoints(
        listOf(flows, 'capital_flows', isFlowSlot),
        listOf(prices, 'coincap_price', isPastPrice),
      ),
    ),
  );
};

const fetchWeek = (coin: string) =>
  get('query_coin_capital_overview', { coin }).pipe(
    map((response) => {
      const days = listOf(response, '_7daycapflow', isDailyMoneyFlow);
      return days.length < DAYS ? NO_DATA : days;
    }),
  );

export const useMoneyPieData = (coin: string) => useCoinQuery(coin, fetchDistribution);
export const useMoneyFlows = (coin: string) => useCoinQuery(coin, fetchFlows);
export const useMoneyFlow7d = (coin: string) => useCoinQuery(coin, fetchWeek);
