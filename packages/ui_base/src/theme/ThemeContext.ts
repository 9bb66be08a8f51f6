import { createContext, useContext, useMemo } from 'react';
import type { ThemeData } from './ThemeData';

// Without a provider, the theme is empty: components then use the platform's default colours.
export const ThemeContext = createContext<ThemeData>({} as ThemeData);

export const useTheme = (): ThemeData => useContext(ThemeContext);

/**
 * Builds a style sheet once per theme. `factory` must be defined at module level: a function that
 * is created in the component would rebuild the style sheet at each render.
 */
export const useStyle = <Style>(factory: (theme: ThemeData) => Style): Style => {
  const theme = useTheme();
  return useMemo(() => factory(theme), [factory, theme]);
};
