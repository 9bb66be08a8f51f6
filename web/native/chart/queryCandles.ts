import { ObservableUtils } from '@kestrelvane/trade_lib';
import { map, type Observable } from 'rxjs';
import type { Interval } from '../../../src/device/chartTypes';
import { getHostConfig } from '../../../src/device/HostConfigManager';

/** One candle of a chart. `timestamp` is in milliseconds. */
export interface Candle {
  timestamp: number;
  open: number;
  high: number;
  low: number;
  close: number;
  volume: number;
  [field: string]: unknown;
}

export interface Pair {
  exchange: string;
  base: string;
  quote: string;
}

interface CandleAnswer {
  /** `date` is in seconds. */
  history_price?: Record<'date' | 'open' | 'high' | 'low' | 'close' | 'volume', unknown>[];
}

/** Whether a candle has all prices: one without would stretch the chart's scale down to 0. */
const isCandle = ({ timestamp, open, high, low, close }: Candle): boolean =>
  timestamp > 0 && [open, high, low, close].every((price) => Number.isFinite(price) && price > 0);

/** Fetches the candles that begin between two times, the oldest first. There may be gaps. */
export function queryCandles(
  { exchange, base, quote }: Pair,
  interval: Interval,
  from: number,
  to: number,
): Observable<Candle[]> {
  return ObservableUtils.get<CandleAnswer | null>(
    `${getHostConfig().klineHost}/query_merge_candle_data`,
    {
      market: exchange,
      base,
      quote,
      interval,
      start: Math.floor(from / 1000),
      end: Math.ceil(to / 1000),
    },
  ).pipe(
    map((answer) =>
      (answer?.history_price ?? [])
        .map(({ date, open, high, low, close, volume }) => ({
          timestamp: Number(date) * 1000,
          open: Number(open),
          high: Number(high),
          low: Number(low),
          close: Number(close),
          volume: Number(volume) || 0,
        }))
        .filter(isCandle)
        .sort((a, b) => a.timestamp - b.timestamp)
        .filter(({ timestamp }, index, rows) => timestamp !== rows[index - 1]?.timestamp),
    ),
  );
}
