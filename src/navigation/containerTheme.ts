/*
 * Builds the navigation container's theme. Later entries win: `card` and `border` override both
 * the library's defaults and `themeShape`.
 */
import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { DefaultTheme, type Theme } from '@react-navigation/native';

export const createContainerTheme = (theme: ThemeData): Theme => ({
  dark: theme.isDark,
  fonts: DefaultTheme.fonts,
  colors: {
    ...DefaultTheme.colors,
    ...theme.themeShape?.colors,
    card: coloursOf(theme).page,
    border: theme.colorDivider,
  },
});
