/*
 * Builds the named colours of one theme. The theme's name becomes a light-or-dark flag on which
 * both halves of the result depend: the fixed pairs, from which `pickColours` takes its values,
 * and the colours of rising and falling prices, which also depend on the user's choice of
 * direction. Nothing is kept between calls, so a change of theme or direction needs a new call.
 */
import { type ColourTable, pickColours } from './colourTable';
import { ThemeName } from './ThemeName';
import {
  TICKER_COLOR_GREEN,
  TICKER_COLOR_GREEN_DARK,
  TICKER_COLOR_RED,
  TICKER_COLOR_RED_DARK,
} from './tickerColours';

/**
 * Colours named after their values in the light and in the dark theme. There are two exceptions:
 * `c_393C43_5C6068` is lighter in the dark theme than its name says, and `c_333333_FFFFFF` uses the
 * short notation.
 */
const PAIR_COLOURS = {
  c_AEB2BD_5C6068: ['#AEB2BD', '#5C6068'],
  c_AEB2BD_FFFFFF: ['#AEB2BD', '#FFFFFF'],
  c_FFFFFF_121317: ['#FFFFFF', '#121317'],
  c_FFFFFF_5C6068: ['#FFFFFF', '#5C6068'],
  c_FFFFFF_000000: ['#FFFFFF', '#000000'],
  c_FFFFFF_26282C: ['#FFFFFF', '#26282C'],
  c_FFFFFF_17191C: ['#FFFFFF', '#17191C'],
  c_FFFFFF_393C43: ['#FFFFFF', '#393C43'],
  c_FFFFFF_2F1C13: ['#FFFFFF', '#2F1C13'],
  c_FFE2D4_FF7028: ['#FFE2D4', '#FF7028'],
  c_292C33_FFFFFF: ['#292C33', '#FFFFFF'],
  c_DBDEE6_26282C: ['#DBDEE6', '#26282C'],
  c_F2F4F7_26282C: ['#F2F4F7', '#26282C'],
  c_F2F4F7_000000: ['#F2F4F7', '#000000'],
  c_6E727D_9AA0AA: ['#6E727D', '#9AA0AA'],
  c_6E727D_FFFFFF: ['#6E727D', '#FFFFFF'],
  c_F8F9FB_000000: ['#F8F9FB', '#000000'],
  c_F8F9FB_121317: ['#F8F9FB', '#121317'],
  c_F8F9FB_26282C: ['#F8F9FB', '#26282C'],
  c_12B479_00CA80: ['#12B479', '#00CA80'],
  c_F86868_EF4040: ['#F86868', '#EF4040'],
  c_FFF1EA_2F1C13: ['#FFF1EA', '#2F1C13'],
  c_FFF1EA_26282C: ['#FFF1EA', '#26282C'],
  c_9AA0AA_FFFFFF: ['#9AA0AA', '#FFFFFF'],
  c_FF7028_FFFFFF: ['#FF7028', '#FFFFFF'],
  c_FF7028_26282B: ['#FF7028', '#26282B'],
  c_FFEBE0_FF7028: ['#FFEBE0', '#FF7028'],
  c_F2F4F7_121317: ['#F2F4F7', '#121317'],
  c_FFF4DF_26282C: ['#FFF4DF', '#26282C'],
  c_6E727D_5C6068: ['#6E727D', '#5C6068'],
  c_FFFFFF_9AA0AA: ['#FFFFFF', '#9AA0AA'],
  c_292C33_26282C: ['#292C33', '#26282C'],
  c_6591EB_5C6068: ['#6591EB', '#5C6068'],
  c_6794EF_3969CB: ['#6794EF', '#3969CB'],
  c_FFEBE0_26282C: ['#FFEBE0', '#26282C'],
  c_DBDEE6_393C43: ['#DBDEE6', '#393C43'],
  c_F8F9FB_1B1C1F: ['#F8F9FB', '#1B1C1F'],
  c_F2F4F7_171819: ['#F2F4F7', '#171819'],
  c_E9ECF5_26282C: ['#E9ECF5', '#26282C'],
  c_EDEFF5_26282C: ['#EDEFF5', '#26282C'],
  c_333333_FFFFFF: ['#333', '#fff'],
  c_EDEFF2_2D2F33: ['#EDEFF2', '#2D2F33'],
  c_D6D9E0_41454D: ['#D6D9E0', '#41454D'],
  c_393C43_5C6068: ['#393C43', '#DBDEE6'],
} as const satisfies ColourTable;

/**
 * Each colour is a pair: the first shade is the same in both themes, the second is darker in the
 * dark theme. In the dark theme with `reversed` set, `c_increase_1` is #F04848, `c_increase_2` is
 * #D03939 and `c_decrease_2` is #009E64.
 */
const riseAndFall = (isLight: boolean, reversed: boolean) => {
  const green = [
    TICKER_COLOR_GREEN,
    isLight ? TICKER_COLOR_GREEN : TICKER_COLOR_GREEN_DARK,
  ] as const;
  const red = [TICKER_COLOR_RED, isLight ? TICKER_COLOR_RED : TICKER_COLOR_RED_DARK] as const;
  // Swaps whole pairs, so that both shades of a direction keep the same hue.
  const [rise, fall] = reversed ? [red, green] : [green, red];
  return {
    c_increase_1: rise[0],
    c_increase_2: rise[1],
    c_decrease_1: fall[0],
    c_decrease_2: fall[1],
  };
};

export const getTheme2 = (name: string, reversed: boolean) => {
  // Any name other than the light theme's counts as dark.
  const isLight = name === ThemeName.light;
  // The pairs are spread last, so they would win over a price colour of the same name.
  return { ...riseAndFall(isLight, reversed), ...pickColours(PAIR_COLOURS, isLight) };
};
