/**
 * Stored values outlive the app version that wrote them, so a record can be valid JSON and still
 * have another shape than today's. These checks decide what may be taken over.
 */

export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

export const isOneOf = <T>(members: readonly T[], value: unknown): value is T =>
  members.some((member) => member === value);

/** Servers leave out a text, or send null for none. */
export const isTextOrAbsent = (value: unknown): value is string | null | undefined =>
  value === undefined || value === null || typeof value === 'string';

/** The stored value when it is one of the members, else the fallback. */
export const oneOf = <T>(members: readonly T[], value: unknown, fallback: T): T =>
  isOneOf(members, value) ? value : fallback;

/** Reads JSON text; undefined when it is none. */
export function parseJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** Records, lists and flags are stored as JSON text; null means that nothing is stored. */
export const toStoredText = (value: unknown): string | null =>
  typeof value === 'boolean' || (typeof value === 'object' && value !== null)
    ? JSON.stringify(value)
    : null;
