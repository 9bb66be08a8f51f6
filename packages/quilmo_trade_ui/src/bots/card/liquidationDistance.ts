import { type DecimalInput, SafeDecimal } from '@kestrelvane/trade_lib';

/**
 * How far the price has to move until a bot is liquidated, as a fraction of the latest price.
 * Negative if it has to fall.
 */
export const liquidationDistance = (
  liquidationPrice: DecimalInput,
  latest: DecimalInput,
): SafeDecimal => SafeDecimal.div(liquidationPrice, latest).sub(1);
