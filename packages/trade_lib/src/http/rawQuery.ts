/**
 * A query for the signed services, which takes its values as they stand: a pair keeps its "/".
 * What is absent, empty or 0 is left out.
 */
export function rawQuery(values: Readonly<Record<string, string | number | null | undefined>>) {
  const given = Object.entries(values).filter(([, value]) => value);
  return given.length > 0 ? `?${given.map((pair) => pair.join('=')).join('&')}` : '';
}
