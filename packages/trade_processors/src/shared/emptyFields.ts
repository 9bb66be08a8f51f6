import { type DecimalInput, isNonZeroNumber } from '@kestrelvane/trade_lib';

/** The message ids, in order, of the required fields that hold no figure yet. */
export const emptyFields = (fields: Readonly<Record<string, DecimalInput>>): string[] =>
  Object.keys(fields).filter((messageId) => !isNonZeroNumber(fields[messageId]));
