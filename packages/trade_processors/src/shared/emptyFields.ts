import { type DecimalInput, isNonZeroNumber } from '@kestrelvane/trade_lib';

/** The message ids of the required fields that are empty or 0, in order. */
export const emptyFields = (fields: Readonly<Record<string, DecimalInput>>): string[] =>
  Object.keys(fields).filter((messageId) => !isNonZeroNumber(fields[messageId]));
