import type { SummaryFigures } from '../../card/summaryProfit';

/** Until its trigger price is reached, a trailing bot has neither won nor lost. */
export const trailingProfit = (hasStarted: boolean): SummaryFigures =>
  hasStarted ? {} : { bottomRightText: '+0(+0%)', bottomRightValue: 0 };
