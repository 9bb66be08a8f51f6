import type { SummaryFigures } from '../../card/summaryProfit';

interface TrailingState {
  isRunning: boolean;
  /** Whether the price has reached the bot's trigger price. */
  hasStarted: boolean;
}

/**
 * A running trailing bot shows a profit of 0 until its trigger price is reached. A bot that has ended
 * always shows its result: a trailing sale can sell at its stop-loss price before the trigger.
 */
export const trailingProfit = ({ isRunning, hasStarted }: TrailingState): SummaryFigures =>
  isRunning && !hasStarted ? { bottomRightText: '+0(+0%)', bottomRightValue: 0 } : {};
