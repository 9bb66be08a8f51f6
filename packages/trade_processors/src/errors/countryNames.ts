import type { Str } from '@kestrelvane/ui_base';

const COUNTRY_IDS: ReadonlyMap<string, string> = new Map([
  ['CN', 'chinese_mainland'],
  ['CHN', 'chinese_mainland'],
  ['US', 'united_states'],
  ['USA', 'united_states'],
]);

/** The country that a regional block names, in words where there are some. */
export const parseRemoteCountryCodeToString = (code: string, $st: Str): string => {
  const id = COUNTRY_IDS.get(code);
  return id ? $st(id) : code;
};
