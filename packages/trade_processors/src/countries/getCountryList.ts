import { type CountryInfo, countries } from './countries';

/** The operator's two product lines. Each lists other countries first. */
export const PlatFormForCountyType = { quilmo: 'quilmo', quilmo_lite: 'quilmo_lite' } as const;
export type PlatFormForCountyType =
  (typeof PlatFormForCountyType)[keyof typeof PlatFormForCountyType];

/** The countries that each product line lists first, since most of its users live there. */
const firstCodes = new Map<string, readonly string[]>([
  [PlatFormForCountyType.quilmo, ['CN', 'HK', 'MAC', 'TW']],
  [PlatFormForCountyType.quilmo_lite, ['CN', 'USA', 'HK', 'MAC', 'TW', 'SGP']],
]);

/** All countries in the order of a product line; an empty list for an unknown one. */
export function getCountryList(platform: string): CountryInfo[] {
  const codes = firstCodes.get(platform);
  if (!codes) return [];
  return [
    ...codes.flatMap((code) => countries.find((country) => country.code === code) ?? []),
    ...countries
      .filter(({ code }) => !codes.includes(code))
      .sort((one, other) => one.name.localeCompare(other.name)),
  ];
}
