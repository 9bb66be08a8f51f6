import { SafeDecimal } from '@kestrelvane/trade_lib';

/** A copied bot's figure as the user would type it: digits only, and nothing for none. */
export const typedFigure = (figure: number | null | undefined): string =>
  figure ? new SafeDecimal(figure).toFixed() : '';
