import { useTheme } from './ThemeContext';
import type { ThemeData } from './ThemeData';

/**
 * What each colour is for, and the theme's entry that holds it. The entries keep their given names,
 * some of which mislead: `c_FF7028_2` is blue where the app brings its own brand. New code asks for
 * roles alone.
 */
const ROLES = {
  /** Behind everything: pages that hold cards. */
  ground: 'c_F8F9FB_1',
  /** Pages without cards, and the top bar. */
  page: 'c_FFFFFF_3',
  /** Cards, sheets and drawers on the ground. */
  surface: 'c_FFFFFF_5',
  /** Fields and quiet buttons on a surface. */
  field: 'c_F2F4F7_1',
  /** Thin lines between rows. */
  line: 'c_F2F4F7_1',
  /** Frames, handles and marks that must be seen. */
  edge: 'c_DBDEE6_1',
  text: 'c_292C33_1',
  textSoft: 'c_6E727D_1',
  textFaint: 'c_AEB2BD_1',
  brand: 'c_FF7028_2',
  /** A surface with a breath of the brand: the chosen one of several. */
  brandTint: 'c_FFF1EA_1',
  /** Prices and profits that rise or fall; the user may have swapped the two. */
  rise: 'c_increase_1',
  fall: 'c_decrease_1',
  warning: 'warning',
  star: 'colorFavor',
} as const satisfies Record<string, keyof ThemeData>;

export type Colours = Record<keyof typeof ROLES, string> & { onBrand: string };

const cache = new WeakMap<ThemeData, Colours>();

/** The colours of a finished theme by what they are for: for style sheets made by `useStyle`. */
export function coloursOf(theme: ThemeData): Colours {
  const cached = cache.get(theme);
  if (cached) return cached;
  const colours = { onBrand: '#FFFFFF' } as Colours;
  for (const role of Object.keys(ROLES) as (keyof typeof ROLES)[])
    colours[role] = theme[ROLES[role]];
  cache.set(theme, colours);
  return colours;
}

/** The same for a component that passes a colour on, to an icon or a chart. */
export const useColours = (): Colours => coloursOf(useTheme());
