import type { Str } from '@kestrelvane/ui_base';

const COUNTRY_IDS: ReadonlyMap<string, string> = new Map([
  ['CN', 'chinese_mainland'],
  ['CHN', 'chinese_mainland'],
  ['US', 'united_states'],
  ['USA', 'united_states'],
]);

/**
 * The translated name of a country, which the service sends as a code when it refuses orders from
 * there. Unknown codes are returned unchanged.
 */
export const parseRemoteCountryCodeToString = (code: string, $st: Str): string => {
  const id = COUNTRY_IDS.get(code);
  return id ? $st(id) : code;
};
