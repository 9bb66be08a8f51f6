import { isFlag, isObject, isOneOf, isText } from '@kestrelvane/trade_lib';

export const oneOf = <T>(members: readonly T[], value: unknown, fallback: T): T =>
  isOneOf(members, value) ? value : fallback;

export const textOrUndefined = (value: unknown): string | undefined =>
  isText(value) ? value : undefined;

/** Parses JSON text; gives undefined if it is invalid. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/**
 * Converts a record, a list or a flag into JSON text for the storage. Returns null for all other
 * values: nothing is stored then.
 */
export const toStoredText = (value: unknown): string | null =>
  isFlag(value) || isObject(value) ? JSON.stringify(value) : null;
