/**
 * What comes from services, from storage or by a link may be anything: an older version has stored it,
 * or somebody else has changed it. It is `unknown` until one of these checks has seen it.
 */

type Check = (value: unknown) => boolean;

/** A record, a list, or an instance of a class. */
export const isObject = (value: unknown): value is object =>
  typeof value === 'object' && value !== null;

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  isObject(value) && !Array.isArray(value);

export const isText = (value: unknown): value is string => typeof value === 'string';

export const isNumber = (value: unknown): value is number => typeof value === 'number';

export const isFlag = (value: unknown): value is boolean => typeof value === 'boolean';

/** Servers leave out a text, or send null for none. */
export const isTextOrAbsent = (value: unknown): value is string | null | undefined =>
  value === undefined || value === null || isText(value);

export const isOneOf = <T>(members: readonly T[], value: unknown): value is T =>
  members.some((member) => member === value);

/**
 * Makes the check of a kind of record. It looks at the fields without which the record is of no use,
 * and trusts it for the others: `isRecordWith<KeyInfo>({ exchange: isText, key_id: isText })`.
 */
export const isRecordWith =
  <Shape extends object>(fields: { readonly [Field in keyof Shape]?: Check }) =>
  (value: unknown): value is Shape =>
    isRecord(value) &&
    Object.entries<Check | undefined>(fields).every(([field, check]) => check?.(value[field]));

/** Reads a member of what may be anything: a failure, or an answer that nobody has checked yet. */
export const memberOf = (value: unknown, name: string): unknown =>
  isObject(value) ? Reflect.get(value, name) : undefined;
