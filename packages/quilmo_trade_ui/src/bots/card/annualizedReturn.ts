import { NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import { exactFigure } from './exactFigure';

const DAY = 24 * 60 * 60 * 1000;
const YEAR = 365 * DAY;
const MAX_PERCENT = 99999;

/**
 * The profit of a year, in per cent, if it went on growing evenly. The details of the two oldest types
 * of grids show this one, also for losses. Times are in milliseconds.
 */
export const evenAnnualPercent = (profitPercent: number, elapsed: number): SafeDecimal =>
  elapsed > 0 ? SafeDecimal.mul(profitPercent, YEAR).div(elapsed) : new SafeDecimal(0);

/**
 * The return of a year, in per cent, if the bot went on like this. Gains grow linearly; losses are
 * compounded, so that they never exceed 100 %.
 */
const annualPercent = (profitPercent: number, elapsed: number): number => {
  if (profitPercent > 0) return (profitPercent * YEAR) / elapsed;
  // A futures position can lose more than its margin, but the formula below needs a loss of less
  // than 100 %.
  if (profitPercent <= -100) return -100;
  const days = elapsed / DAY || 1;
  return ((1 + profitPercent / 100) ** (365 / days) - 1) * 100;
};

/**
 * Formats the annualized return of a bot from its profit until now, or until it closed. Times are
 * in milliseconds. If the bot waited for a trigger price, its time starts at `triggerTime`.
 */
export const annualizedHandle = (
  isRunning: boolean,
  profitPercent: number,
  startTime: number,
  closeTime: number,
  triggerTime?: number,
): string => {
  const start = triggerTime ?? startTime;
  const end = isRunning || closeTime <= start ? Date.now() : closeTime;
  // The device's clock may be behind the server's. A new bot then seems to start in the future:
  // count a duration of 0.
  const percent = annualPercent(profitPercent, Math.max(end - start, 0));
  if (percent > MAX_PERCENT) return `${MAX_PERCENT}%+`;
  return `${NumberCommonUtils.formatterDecimalToStr(exactFigure(percent), 2)}%`;
};
