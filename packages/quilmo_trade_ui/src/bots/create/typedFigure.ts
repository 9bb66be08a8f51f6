import { SafeDecimal } from '@kestrelvane/trade_lib';

/** A copied bot's figure as the user would type it: digits only, and nothing for none. */
export const typedFigure = (figure: number | null | undefined): string =>
  figure ? new SafeDecimal(figure).toFixed() : '';

/** The same for a share, which users type in per cent. */
export const typedPercent = (fraction: number | null | undefined): string =>
  typedFigure(SafeDecimal.mul(fraction, 100).toNumber());
