/*
 * Compares whole themes to pin down which colours depend on the ticker direction and which on the
 * light or dark variant. The last test loads the modules afresh as on iOS and watches what is
 * handed to the native part.
 */
import { QuilmoTheme } from '@kestrelvane/ui_base';
import { expect, it, vi } from 'vitest';
import { createThemeData } from './createThemeData';

/**
 * Lists the keys of `one` whose values differ in `other`. Comparing JSON texts treats nested
 * objects with equal contents as equal.
 */
const changedKeys = (one: object, other: object) => {
  const values = new Map(Object.entries(other));
  return Object.entries(one)
    .filter(([key, value]) => JSON.stringify(value) !== JSON.stringify(values.get(key)))
    .map(([key]) => key)
    .sort();
};

it.each(['light', 'dark'])('reverses only the colours of rise and fall in the %s theme', (name) => {
  expect(changedKeys(createThemeData(name, false), createThemeData(name, true))).toEqual([
    'c_decrease_1',
    'c_decrease_2',
    'c_increase_1',
    'c_increase_2',
    'colorDecrease',
    'colorDecreaseGradientEnd',
    'colorDecreaseGradientStart',
    'colorIncrease',
    'colorIncreaseGradientEnd',
    'colorIncreaseGradientStart',
    'reversed',
  ]);
});

it('replaces the orange brand colour by the blue accent where the theme needs it', () => {
  const light = createThemeData('light', false);
  const dark = createThemeData('dark', false);
  // The plain theme of the UI kit shows which colours the dark theme must leave alone.
  const kit = QuilmoTheme('dark', false, 'android');
  expect(light).toMatchObject({
    c_FF7028_1: '#457BBB',
    c_FFF1EA_2: '#F4F9FF',
    colorAccent2: '#457BBB',
  });
  expect(dark).toMatchObject({
    c_FF7028_1: kit.c_FF7028_1,
    c_FFF1EA_2: kit.c_FFF1EA_2,
    c_FFE2D4_FF7028: kit.c_FFE2D4_FF7028,
    colorAccent2: '#459BFF',
    c_FFEBE0_1: '#459BFF',
  });
  expect(dark.themeShape).toMatchObject({ dark: true, colors: { primary: '#459BFF' } });
});

it('passes every theme to the native part of iOS, including the first', async () => {
  vi.resetModules();
  // Has to be set before the imports below, because the modules read the host when they are
  // loaded.
  globalThis.kestrelvaneHost = { os: 'ios', theme: 'dark' };
  const { NativeModules } = await import('react-native');
  const setThemeData = vi.spyOn(NativeModules.NativeUtils, 'setThemeData');
  const { themeReducer } = await import('./themeSlice');
  // Importing the slice is enough: the initial theme is created without any action.
  expect(setThemeData).toHaveBeenCalledTimes(1);
  const state = themeReducer(undefined, { type: 'type_theme_change_theme', data: 'light' });
  expect(setThemeData).toHaveBeenLastCalledWith(state);
  globalThis.kestrelvaneHost = undefined;
});
