/**
 * Returns undefined if the text isn't a complete address. Replaces `URL.canParse` and `URL.parse`,
 * which browsers lack that the app supports.
 */
export function parseAddress(text: string): URL | undefined {
  try {
    return new URL(text);
  } catch {
    return undefined;
  }
}
