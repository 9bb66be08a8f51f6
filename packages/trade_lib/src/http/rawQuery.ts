/**
 * Creates the query of a URL for the signed services. Values aren't URL-encoded: a pair keeps its
 * "/". Leaves out values that are absent, empty or 0.
 */
export function rawQuery(values: Readonly<Record<string, string | number | null | undefined>>) {
  const given = Object.entries(values).filter(([, value]) => value);
  return given.length > 0 ? `?${given.map((pair) => pair.join('=')).join('&')}` : '';
}
