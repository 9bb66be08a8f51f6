import { useTheme } from './ThemeContext';
import type { ThemeData } from './ThemeData';

/**
 * Maps the role of each colour to a property of the theme. Some of these properties have misleading
 * names: `c_FF7028_2` is blue in apps with another brand colour. New code must only use roles.
 */
const ROLES = {
  /** The background of pages with cards. */
  ground: 'c_F8F9FB_1',
  /** The background of pages without cards, and of the top bar. */
  page: 'c_FFFFFF_3',
  /** The background of cards, sheets and drawers. */
  surface: 'c_FFFFFF_5',
  /** The background of input fields and secondary buttons on a surface. */
  field: 'c_F2F4F7_1',
  /** Thin lines between rows. */
  line: 'c_F2F4F7_1',
  /** Frames, handles and marks that must be clearly visible. */
  edge: 'c_DBDEE6_1',
  text: 'c_292C33_1',
  textSoft: 'c_6E727D_1',
  textFaint: 'c_AEB2BD_1',
  brand: 'c_FF7028_2',
  /** A surface with a light tint of the brand colour, for the selected item. */
  brandTint: 'c_FFF1EA_1',
  /** The colour of rising prices and profits. The user may swap it with `fall`. */
  rise: 'c_increase_1',
  fall: 'c_decrease_1',
  warning: 'warning',
  star: 'colorFavor',
} as const satisfies Record<string, keyof ThemeData>;

export type Colours = Record<keyof typeof ROLES, string> & { onBrand: string };

const cache = new WeakMap<ThemeData, Colours>();

/** The colours of a theme by role, for style sheets in `useStyle`. */
export function coloursOf(theme: ThemeData): Colours {
  const cached = cache.get(theme);
  if (cached) return cached;
  const colours = { onBrand: '#FFFFFF' } as Colours;
  for (const role of Object.keys(ROLES) as (keyof typeof ROLES)[])
    colours[role] = theme[ROLES[role]];
  cache.set(theme, colours);
  return colours;
}

/**
 * Returns the current theme's colours by role, for components that pass a colour to an icon or a
 * chart.
 */
export const useColours = (): Colours => coloursOf(useTheme());
