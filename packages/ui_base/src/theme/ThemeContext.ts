import { createContext, useContext, useMemo } from 'react';
import type { ThemeData } from './ThemeData';

// Outside a provider there are no colours: components use the platform's defaults.
export const ThemeContext = createContext<ThemeData>({} as ThemeData);

export const useTheme = (): ThemeData => useContext(ThemeContext);

/** Builds a style sheet once per theme. `factory` must be defined at module level. */
export const useStyle = <Style>(factory: (theme: ThemeData) => Style): Style => {
  const theme = useTheme();
  return useMemo(() => factory(theme), [factory, theme]);
};
