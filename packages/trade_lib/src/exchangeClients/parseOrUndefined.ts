/**
 * Parses JSON text, returning `undefined` instead of throwing when it's invalid.
 */
export const parseOrUndefined = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
};
