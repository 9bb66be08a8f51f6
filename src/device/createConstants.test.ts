/*
 * Checks the values that are derived from native constants and platform facts: locale, fallbacks,
 * time zone and distances. The cases share one base, the module's nativeConstants and an Android
 * phone, and override the fields that they are about.
 */
import { describe, expect, it } from 'vitest';
import { createConstants, type PlatformFacts } from './createConstants';
import type { NativeConstants } from './nativeConstants';
import { nativeConstants } from './nativeConstants';

const phone: PlatformFacts = {
  os: 'android',
  statusBarHeight: 24,
  screenWidth: 390,
  screenHeight: 844,
  timezoneOffset: 0,
};

const constants = (native: Partial<NativeConstants> = {}, platform: Partial<PlatformFacts> = {}) =>
  createConstants({ ...nativeConstants, ...native }, { ...phone, ...platform });

describe('the locale', () => {
  it.each([
    { app_lang: 'zh', app_country: 'HK', locale: 'zh-TW', isCN: true, isZhCN: false },
    { app_lang: 'zh', app_country: 'TW', locale: 'zh-TW', isCN: true, isZhCN: false },
    { app_lang: 'zh', app_country: 'SG', locale: 'zh-CN', isCN: true, isZhCN: true },
    { app_lang: 'zh', app_country: undefined, locale: 'zh-CN', isCN: true, isZhCN: true },
    { app_lang: 'en', app_country: 'TW', locale: 'en', isCN: false, isZhCN: false },
  ])('is $locale for $app_lang in $app_country', ({ app_lang, app_country, ...expected }) => {
    expect(constants({ app_lang, app_country })).toMatchObject(expected);
  });
});

it.each([
  ['466', true],
  ['452', false],
])('counts the country code %s as Chinese: %s', (mcc, isChinese) => {
  expect(constants({ mcc }).isChineseMcc).toBe(isChinese);
});

it('uses defaults for missing or unknown native values', () => {
  // Spreading copies undefined fields, too, so these replace the base values and the defaults
  // apply.
  const native = { commitId: undefined, theme: 'sepia', safeBottom: undefined };
  expect(constants(native)).toMatchObject({
    commitId: 'unknown',
    theme: 'light',
    bottomOffset: 24,
  });
});

it('counts the time zone in seconds east of Greenwich', () => {
  // 300 minutes west of Greenwich become 0 - 300 * 60 = -18,000 seconds.
  expect(constants({}, { timezoneOffset: 300 }).tzOffset).toBe(-18000);
  // toBe tells 0 from -0, so negating the product 0 * 60 would fail here.
  expect(constants({}, { timezoneOffset: 0 }).tzOffset).toBe(0);
});

it('keeps bars and margins clear of the safe area', () => {
  // 34 + 50 = 84 for the bar, and 34 + 24 = 58 for the margin.
  expect(constants({ safeBottom: 34 })).toMatchObject({ NavigatorBarHeight: 84, bottomOffset: 58 });
});

it('has a status bar height on Android and iOS, and 0 in a browser', () => {
  expect(constants().statusBarHeight).toBe(24);
  // iOS takes safeTop, though the platform facts still say 24.
  expect(constants({ safeTop: 47 }, { os: 'ios' }).statusBarHeight).toBe(47);
  expect(constants({}, { statusBarHeight: undefined }).statusBarHeight).toBe(0);
});
