import { decimalText, NumberCommonUtils } from '@kestrelvane/trade_lib';

const FALLBACK_DECIMALS = 8;

/** Formats a number with the pair's decimals. Shows all decimals while these are unknown. */
export const formatFigure = (value: number | undefined, decimals: number | undefined): string =>
  decimals === undefined
    ? decimalText(value)
    : NumberCommonUtils.effectiveDecimal(value, decimals || FALLBACK_DECIMALS);
