/**
 * Checks for data from services, storage and links. Such data may be damaged, manipulated or stored
 * by an older version of the app: it has the type `unknown` until one of these checks accepts it.
 */

type Check = (value: unknown) => boolean;

/** Whether a value is a record, a list or an instance of a class. */
export const isObject = (value: unknown): value is object =>
  typeof value === 'object' && value !== null;

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  isObject(value) && !Array.isArray(value);

export const isText = (value: unknown): value is string => typeof value === 'string';

export const isNumber = (value: unknown): value is number => typeof value === 'number';

export const isFlag = (value: unknown): value is boolean => typeof value === 'boolean';

/** Whether a value is an optional text: servers omit such a text or send null. */
export const isTextOrAbsent = (value: unknown): value is string | null | undefined =>
  value === undefined || value === null || isText(value);

export const isOneOf = <T>(members: readonly T[], value: unknown): value is T =>
  members.some((member) => member === value);

/**
 * Creates the check for a type of record. It tests only the given fields, those that the app can't
 * do without, and trusts the record for all others:
 * `isRecordWith<KeyInfo>({ exchange: isText, key_id: isText })`.
 */
export const isRecordWith =
  <Shape extends object>(fields: { readonly [Field in keyof Shape]?: Check }) =>
  (value: unknown): value is Shape =>
    isRecord(value) &&
    Object.entries<Check | undefined>(fields).every(([field, check]) => check?.(value[field]));

/** Reads a property of an unchecked value, such as an error or a response. */
export const memberOf = (value: unknown, name: string): unknown =>
  isObject(value) ? Reflect.get(value, name) : undefined;

/**
 * Reads a list from an unchecked record and leaves out its invalid entries. Empty when the record
 * has no such list: some servers send null instead of an empty one.
 */
export function listOf<T>(
  record: unknown,
  name: string,
  isValid: (entry: unknown) => entry is T,
): T[] {
  const list = memberOf(record, name);
  return Array.isArray(list) ? list.filter(isValid) : [];
}
