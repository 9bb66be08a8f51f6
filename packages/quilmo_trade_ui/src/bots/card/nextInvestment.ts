import type { Str } from '@kestrelvane/ui_base';
import { getFormatTimeLasting } from './lastingParts';

const HOUR = 3600;
const DAY = 24 * HOUR;

export interface InvestProgress {
  /** Of the way to the next purchase or sale, in per cent. */
  progress: number;
  progressDesc: string;
}

/** Seconds since the last purchase or sale; none has passed for a bot that still has to make one. */
const elapsedSince = (lastInvestTime: number) =>
  lastInvestTime === 0 ? 0 : Date.now() / 1000 - lastInvestTime;

const progressOf = (elapsed: number, interval: number) => Math.min((elapsed / interval) * 100, 100);

/** What a DCA bot tells about its next purchase; times in seconds. */
export const _updateTime = (
  $st: Str,
  base: string,
  quote: string,
  interval: number,
  vol: number | string,
  lastInvestTime: number,
): InvestProgress => {
  const elapsed = elapsedSince(lastInvestTime);
  const { day, hour, minute, second } = getFormatTimeLasting((interval - elapsed) * 1000);
  const hours = day === '00' ? hour : Number(day) * 24 + Number(hour);
  return {
    progress: progressOf(elapsed, interval),
    progressDesc: $st('aip_transaction_next_interval', {
      time: `${hours}:${minute}:${second}`,
      vol,
      base,
      quote,
    }),
  };
};

/** The same for the next slice of a TWAP bot. */
export const twapProgress = (
  $st: Str,
  isBuying: boolean,
  base: string,
  quote: string,
  interval: number,
  amount: string,
  lastInvestTime: number,
): InvestProgress => {
  const elapsed = elapsedSince(lastInvestTime);
  const remaining = interval - elapsed;
  const { day, hour, minute } = getFormatTimeLasting(remaining * 1000);
  const parts = [`${minute}${$st('grid_order_lasting_minute')}`];
  if (remaining >= HOUR) parts.unshift(`${hour}${$st('grid_order_lasting_hour')}`);
  if (remaining >= DAY) parts.unshift(`${day}${$st('grid_order_lasting_day')}`);
  const time = parts.join(' ');
  return {
    progress: progressOf(elapsed, interval),
    progressDesc: isBuying
      ? $st('twap_buy_next_invest', { base, quote, amount, time })
      : $st('twap_sell_next_invest', { base, amount, time }),
  };
};
