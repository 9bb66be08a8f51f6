/**
 * Reduces a table of colour pairs to one colour per key, for either the light or the dark theme.
 */
type LightAndDark = readonly [light: string, dark: string];
export type ColourTable = Record<string, LightAndDark>;

export const pickColours = <Key extends string>(
  table: Record<Key, LightAndDark>,
  isLight: boolean,
): Record<Key, string> => {
  const picked = {} as Record<Key, string>;
  for (const key in table) {
    picked[key] = table[key][isLight ? 0 : 1];
  }
  return picked;
};
