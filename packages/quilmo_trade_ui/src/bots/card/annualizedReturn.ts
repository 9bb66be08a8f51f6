import { NumberCommonUtils } from '@kestrelvane/trade_lib';
import { exactFigure } from './exactFigure';

const DAY = 24 * 60 * 60 * 1000;
const YEAR = 365 * DAY;
const MAX_SHOWN = 99999;

/** A gain is scaled to a year, a loss compounded down to -100 %. */
const annualPercent = (profitPercent: number, elapsed: number): number => {
  if (profitPercent > 0) return (profitPercent * YEAR) / elapsed;
  // A futures position can lose more than its margin.
  if (profitPercent <= -100) return -100;
  const days = elapsed / DAY || 1;
  return ((1 + profitPercent / 100) ** (365 / days) - 1) * 100;
};

/**
 * The yearly return of a bot that has earned so many per cent until now, or until it closed.
 * Times are in milliseconds; a bot that waited for its price counts from the moment it started.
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
  // The device's clock may be behind the server's.
  const percent = annualPercent(profitPercent, Math.max(end - start, 0));
  if (percent > MAX_SHOWN) return `${MAX_SHOWN}%+`;
  return `${NumberCommonUtils.formatterDecimalToStr(exactFigure(percent), 2)}%`;
};
