import type { ThemeData } from '@kestrelvane/ui_base';
import { DefaultTheme, type Theme } from '@react-navigation/native';

export const createContainerTheme = (theme: ThemeData): Theme => ({
  dark: theme.isDark,
  fonts: DefaultTheme.fonts,
  colors: {
    ...DefaultTheme.colors,
    ...theme.themeShape?.colors,
    card: theme.c_FFFFFF_000000,
    border: theme.colorDivider,
  },
});
