/*
 * Builds the theme from three layers: the UI kit's theme, the app's own palette and ticker
 * colours, and finally the kit's keys that get new colours. The palette and ticker colours are put
 * together first, because both the theme shape and the last layer are derived from them. Each
 * finished theme also goes to the native part.
 */
import { QuilmoTheme, type ThemeData, ThemeName, type ThemeShape } from '@kestrelvane/ui_base';
import { Constants } from '../device/Constants';
import { setNativeThemeData } from '../device/nativeHelpers';
import { APP_PALETTE } from './appPalette';

/**
 * Takes its keys from the palette, so a colour added there becomes part of the theme's type too.
 */
type AppColours = Record<keyof typeof APP_PALETTE, string>;

/** The theme of every screen: the UI kit's theme with the app's own colours. */
export interface AppThemeData extends ThemeData, AppColours {
  name: ThemeName;
  themeShape: ThemeShape;
}

const GREEN = { colour: '#00B09B', gradientStart: '#3ED4A5', gradientEnd: '#37C3B0' };
const RED = { colour: '#F04866', gradientStart: '#FF6A5B', gradientEnd: '#EF534F' };

function tickerColours(reversed: boolean) {
  // Normally a rise is green and a fall red; `reversed` swaps the two, gradients included.
  const [rise, fall] = reversed ? [RED, GREEN] : [GREEN, RED];
  return {
    colorIncrease: rise.colour,
    colorDecrease: fall.colour,
    colorIncreaseGradientStart: rise.gradientStart,
    colorIncreaseGradientEnd: rise.gradientEnd,
    colorDecreaseGradientStart: fall.gradientStart,
    colorDecreaseGradientEnd: fall.gradientEnd,
  };
}

function appColours(isDark: boolean): AppColours {
  // Each palette entry is a pair: the light colour at index 0, the dark one at index 1.
  const column = isDark ? 1 : 0;
  const entries = Object.entries(APP_PALETTE).map(([name, pair]) => [name, pair[column]]);
  return Object.fromEntries(entries);
}

/** The UI kit's brand colour is orange; these keys replace it by the app's blue. */
function rebrandedColours(theme: AppColours & ReturnType<typeof tickerColours>, isDark: boolean) {
  // The rise and fall colours are already swapped here if the ticker is reversed, so the
  // `c_increase` and `c_decrease` keys follow the setting.
  const { colorAccent, colorIncrease, colorDecrease } = theme;
  const both = {
    c_increase_1: colorIncrease,
    c_increase_2: colorIncrease,
    c_decrease_1: colorDecrease,
    c_decrease_2: colorDecrease,
    colorAccent2: colorAccent,
    c_FF7028_2: colorAccent,
  };
  // The dark theme replaces fewer keys. Those missing here, such as `c_FF7028_1`, keep the kit's
  // value.
  if (isDark) {
    const tint = '#0A2A48';
    return {
      ...both,
      c_FFF1EA_1: tint,
      c_FFF1EA_2F1C13: tint,
      c_FFEBE0_1: colorAccent,
      c_FFEBE0_FF7028: colorAccent,
    };
  }
  const tint = '#F4F9FF';
  return {
    ...both,
    c_FF7028_1: colorAccent,
    c_FF7028_FFFFFF: colorAccent,
    c_FFF1EA_1: tint,
    c_FFF1EA_2F1C13: tint,
    c_FFF1EA_2: tint,
    c_FFF1EA_26282C: tint,
    c_FFEBE0_1: tint,
    c_FFEBE0_FF7028: tint,
    c_FFEBE0_26282C: tint,
  };
}

/** The colours of dialogs and of the navigation container. */
export function convertToThemeShape(theme: AppColours & { name: ThemeName }): ThemeShape {
  return {
    dark: theme.name === ThemeName.dark,
    mode: 'exact',
    colors: {
      primary: theme.colorAccent,
      accent: theme.colorAccent,
      background: theme.colorBackground,
      surface: theme.colorBackground,
      onSurface: theme.colorBackground,
      error: theme.colorWarning,
      text: theme.colorTextAccent,
      notification: theme.colorTextAccent,
      disabled: theme.colorText,
      placeholder: theme.colorText,
      backdrop: '#000000CC',
    },
  };
}

/** Creates a theme, and passes it to the native part of the app. */
export function createThemeData(
  name: string = Constants.theme,
  reversed: boolean = Constants.reversed,
): AppThemeData {
  // Any name other than the dark one gives the app's light colours.
  const isDark = name === ThemeName.dark;
  const appTheme = {
    name: isDark ? ThemeName.dark : ThemeName.light,
    isLight: !isDark,
    isDark,
    reversed,
    ...tickerColours(reversed),
    ...appColours(isDark),
  };
  // Later spreads win, so the order matters: with the kit's theme last, its orange would come
  // back.
  const theme = {
    ...QuilmoTheme(name, reversed, Constants.os),
    ...appTheme,
    themeShape: convertToThemeShape(appTheme),
    ...rebrandedColours(appTheme, isDark),
  };
  setNativeThemeData(theme);
  return theme;
}
