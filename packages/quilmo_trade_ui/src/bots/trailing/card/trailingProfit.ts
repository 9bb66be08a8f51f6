import type { SummaryFigures } from '../../card/summaryProfit';

/** A trailing bot shows a profit of 0 until its trigger price is reached. */
export const trailingProfit = (hasStarted: boolean): SummaryFigures =>
  hasStarted ? {} : { bottomRightText: '+0(+0%)', bottomRightValue: 0 };
