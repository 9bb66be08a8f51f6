import { isFlag, isObject, isOneOf } from '@kestrelvane/trade_lib';

/** The stored value when it is one of the members, else the fallback. */
export const oneOf = <T>(members: readonly T[], value: unknown, fallback: T): T =>
  isOneOf(members, value) ? value : fallback;

/** Parses JSON text; gives undefined if it is invalid. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** Records, lists and flags are stored as JSON text; null means that nothing is stored. */
export const toStoredText = (value: unknown): string | null =>
  isFlag(value) || isObject(value) ? JSON.stringify(value) : null;
