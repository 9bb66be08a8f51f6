/*
 * Converts the two kinds of bots that invest step by step, AIP and TWAP. `convertPlan` builds the
 * part that both share, and each converter adds its own figures and passes the result to
 * `convertBotWith`.
 */
import { numberOrZero, textOrAbsent } from '../../checks/wireValues';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { AIPRecord, TWAPRecord } from '../wire/botRecord';
import { type BaseDisplay, convertBotWith } from './commonBotFields';

/**
 * A `can_retry` of null becomes false, while an absent one stays `undefined`. `profit` is a plain
 * 0, not a figure of the server.
 */
function convertPlan({ kv_order_data: data }: AIPRecord | TWAPRecord) {
  return {
    canRetry: data.can_retry === null ? false : data.can_retry,
    investment: numberOrZero(data.invested),
    lastInvestTime: numberOrZero(data.last_invest_time),
    side: data.side,
    traded: numberOrZero(data.traded),
    traded_count: numberOrZero(data.traded_count),
    profit: 0,
  };
}

export function convertAIPOrder(record: AIPRecord, display: BaseDisplay): ExchangeOrder {
  const data = record.kv_order_data;
  // The message comes from `error`, not from `reason_by` as for most grids. No closing time is
  // set.
  return convertBotWith(record, display, {
    msg: textOrAbsent(data.error),
    note: textOrAbsent(record.note),
    closeNote: textOrAbsent(record.close_note),
    exchangeAIPOrder: Object.assign(convertPlan(record), {
      interval: numberOrZero(data.interval),
      perVolume: numberOrZero(data.per_volume),
      profitPercent: 0,
    }),
  });
}

export function convertTWAPOrder(record: TWAPRecord, display: BaseDisplay): ExchangeOrder {
  const data = record.kv_order_data;
  // Unlike in an AIP order, an absent `interval` becomes NaN here, not 0, and no notes are copied.
  return convertBotWith(record, display, {
    msg: textOrAbsent(data.error),
    exchangeTWAPOrder: Object.assign(convertPlan(record), {
      interval: Number(data.interval),
      totalVolume: numberOrZero(data.total_volume),
      totalTimes: numberOrZero(data.total_times),
      investCount: numberOrZero(data.invest_count),
    }),
  });
}
