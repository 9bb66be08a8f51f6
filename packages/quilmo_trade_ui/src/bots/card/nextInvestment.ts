import {
  decimalText,
  type ExchangeOrder,
  ExchangeOrderSide,
  ExchangeOrderStatus,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { stateToDisplayText } from '../types/orderTexts';
import { UNKNOWN_FIGURE } from './cardPriced';
import { getFormatTimeLasting, wholeHours } from './duration';

const HOUR = 3600;
const DAY = 24 * HOUR;

export interface InvestProgress {
  /** How much of the time until the next purchase or sale has passed, in per cent. */
  progress: number;
  progressDesc: string;
}

/** Seconds since the last purchase or sale; 0 for a bot that hasn't traded yet. */
const elapsedSince = (lastInvestTime: number) =>
  lastInvestTime === 0 ? 0 : Date.now() / 1000 - lastInvestTime;

const progressOf = (elapsed: number, interval: number) =>
  Math.min(Math.max((elapsed / interval) * 100, 0), 100);

/** The progress of a DCA bot towards its next purchase. Times are in seconds. */
export const _updateTime = (
  $st: Str,
  base: string,
  quote: string,
  interval: number,
  vol: number | string,
  lastInvestTime: number,
): InvestProgress => {
  const elapsed = elapsedSince(lastInvestTime);
  const remaining = (interval - elapsed) * 1000;
  const { minute, second } = getFormatTimeLasting(remaining);
  return {
    progress: progressOf(elapsed, interval),
    progressDesc: $st('aip_transaction_next_interval', {
      time: `${wholeHours(remaining)}:${minute}:${second}`,
      vol,
      base,
      quote,
    }),
  };
};

interface TwapSlice {
  isBuying: boolean;
  base: string;
  quote: string;
  /** How much one order of the TWAP bot buys or sells. */
  amount: string;
  /** The time between two orders, in seconds. */
  interval: number;
  /** The time of the last order, in seconds since 1970; 0 before the first order. */
  lastInvestTime: number;
}

export const twapProgress = (
  $st: Str,
  { isBuying, base, quote, amount, interval, lastInvestTime }: TwapSlice,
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

/**
 * The progress of a DCA or TWAP bot towards its next trade. For a bot that has ended, the text is
 * its state.
 */
export const investProgress = (order: ExchangeOrder, $st: Str): InvestProgress => {
  const { state, baseDisplay, quote, exchangeAIPOrder: aip, exchangeTWAPOrder: twap } = order;
  if (state !== ExchangeOrderStatus.submitted) {
    return { progress: 100, progressDesc: stateToDisplayText(state, $st) };
  }
  if (aip?.interval) {
    const { interval, lastInvestTime } = aip;
    const volume = decimalText(aip.perVolume);
    return _updateTime($st, baseDisplay, quote, interval, volume, lastInvestTime);
  }
  if (twap?.interval) {
    const { side, interval, totalVolume, totalTimes, lastInvestTime } = twap;
    const amount = NumberCommonUtils.toNormalPrice(SafeDecimal.div(totalVolume, totalTimes || 1));
    const isBuying = side === ExchangeOrderSide.buy;
    const pair = { base: baseDisplay, quote };
    return twapProgress($st, { isBuying, ...pair, amount, interval, lastInvestTime });
  }
  return { progress: 0, progressDesc: UNKNOWN_FIGURE };
};
