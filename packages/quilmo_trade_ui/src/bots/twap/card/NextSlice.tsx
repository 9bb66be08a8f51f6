/*
 * Shows the time left until a bot's next slice, worked out again from the order's start whenever
 * useNow gives a new time.
 */
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { type Str, useStr } from '@kestrelvane/ui_base';
import { useNow } from '../../card/cardClock';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { countdownText } from '../../card/duration';
import { CardFigure } from '../../cardFrame/CardRow';

/**
 * The time until the next slice, like "00H04M59s". Slices are due at whole intervals after the
 * bot's start.
 */
const nextSliceText = (
  startedAt: number,
  intervalSeconds: number,
  now: number,
  $st: Str,
): string => {
  const interval = intervalSeconds * 1000;
  const isKnown = interval > 0;
  // A zero, negative or NaN interval has no next slice, and zero would divide by zero below.
  if (!isKnown) return UNKNOWN_FIGURE;
  // With a 60 s interval and 150 s since the start, 2.5 intervals round up to 3, so the slice is
  // due at 180 s and 30 s remain.
  const next = startedAt + Math.ceil((now - startedAt) / interval) * interval;
  return countdownText(next - now, $st);
};

interface NextSliceProps {
  title: string;
  order: ExchangeOrder;
  interval: number;
}

export const NextSlice = ({ title, order, interval }: NextSliceProps) => {
  const $st = useStr();
  const now = useNow();
  return <CardFigure title={title} value={nextSliceText(order.timestamp, interval, now, $st)} />;
};
