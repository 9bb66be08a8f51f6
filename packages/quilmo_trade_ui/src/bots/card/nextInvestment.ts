import {
  type ExchangeOrder,
  ExchangeOrderSide,
  ExchangeOrderStatus,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { stateToDisplayText } from '../types/orderTexts';
import { UNKNOWN_FIGURE } from './cardPriced';
import { getFormatTimeLasting } from './duration';

const HOUR = 3600;
const DAY = 24 * HOUR;

interface InvestProgress {
  /** Of the way to the next purchase or sale, in per cent. */
  progress: number;
  progressDesc: string;
}

/** Seconds since the last purchase or sale; none has passed for a bot that still has to make one. */
const elapsedSince = (lastInvestTime: number) =>
  lastInvestTime === 0 ? 0 : Date.now() / 1000 - lastInvestTime;

const progressOf = (elapsed: number, interval: number) =>
  Math.min(Math.max((elapsed / interval) * 100, 0), 100);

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

/** How near a bot that trades by the clock is to its next trade. One that has ended tells its state. */
export const investProgress = (order: ExchangeOrder, $st: Str): InvestProgress => {
  const { state, baseDisplay, quote, exchangeAIPOrder: aip, exchangeTWAPOrder: twap } = order;
  if (state !== ExchangeOrderStatus.submitted) {
    return { progress: 100, progressDesc: stateToDisplayText(state, $st) };
  }
  if (!((aip ?? twap)?.interval ?? 0)) return { progress: 0, progressDesc: UNKNOWN_FIGURE };
  if (aip) {
    const { interval, lastInvestTime } = aip;
    const volume = new SafeDecimal(aip.perVolume).toFixed();
    return _updateTime($st, baseDisplay, quote, interval, volume, lastInvestTime);
  }
  if (twap) {
    const { side, interval, totalVolume, totalTimes, lastInvestTime } = twap;
    const amount = NumberCommonUtils.toNormalPrice(SafeDecimal.div(totalVolume, totalTimes || 1));
    const isBuying = side === ExchangeOrderSide.buy;
    return twapProgress($st, isBuying, baseDisplay, quote, interval, amount, lastInvestTime);
  }
  return { progress: 0, progressDesc: '' };
};
