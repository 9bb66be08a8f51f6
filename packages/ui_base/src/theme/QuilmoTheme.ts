/*
 * Builds the complete theme record from a name, the user's choice of price colours and the
 * platform, by merging two sets of colours with a few fields of its own.
 */
import { getTheme2 } from './pairColours';
import { getOldTheme } from './roleColours';
import type { ThemeData } from './ThemeData';
import { ThemeName } from './ThemeName';
import { TICKER_COLOR_RED, TICKER_COLOR_RED_DARK } from './tickerColours';

/**
 * The order of the fields matters: where both sets have the same key, `getTheme2` wins, and
 * `styles` comes last so that neither can replace it.
 */
export const QuilmoTheme = (name: string, reversed: boolean, os: string): ThemeData => {
  const isLight = name === ThemeName.light;
  const roles = getOldTheme(name, reversed);
  return {
    name,
    quilmo: '#FF7028',
    warning: isLight ? TICKER_COLOR_RED : TICKER_COLOR_RED_DARK,
    isLight,
    isDark: !isLight,
    reversed,
    ...roles,
    ...getTheme2(name, reversed),
    styles: {
      assistantText: {
        fontSize: 18,
        fontWeight: os === 'android' ? 'bold' : '500',
        color: roles.c_AEB2BD_1,
      },
    },
  };
};
