/*
 * Checks the text and number functions that `I18nWrapper` offers to code outside of components,
 * both before and after a first render. Each call of `showScreensIn` sets the locale, builds the
 * messages for it and renders the wrapper, which saves the functions that the following
 * expectations use. Those functions stay in module variables from one test to the next, so the
 * test of the state before rendering has to run first. Translations are replaced by a small table,
 * while the English texts are the real ones.
 */
import { BaseProvider, DateFormatter, QuilmoTheme } from '@kestrelvane/ui_base';
import { render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { Constants } from '../device/Constants';
import { createAppLangInfo } from './createAppLangInfo';
import i18n, { I18nWrapper } from './I18nWrapper';

// Vitest moves this call above the imports, so `createAppLangInfo` already receives the stub. For
// the same reason the factory must not use variables that are declared in this module.
vi.mock('./translations', () => ({
  // Other locales than zh-CN get false, which `createAppLangInfo` treats as a language without
  // translations. `trade_buy` is in both tables with different texts to show which one wins, and
  // `trade_price` is in neither, so that it has to come from English.
  translationOf: (locale: string) =>
    locale === 'zh-CN' && {
      app: { trade_buy: 'app', trade_sell: '卖出', unit_yi: '亿', unit_wan: '万' },
      tradeUi: { trade_buy: '买入' },
    },
}));

const showScreensIn = (locale: string) => {
  // Has to be set before `createAppLangInfo` is called below, since that function reads the locale
  // from `Constants` at the time of the call.
  Constants.locale = locale;
  // `isCN` is a getter, hence the spy on its `get` accessor. It is true for zh-TW too, which lets
  // a test combine a Chinese locale with missing Chinese texts.
  vi.spyOn(Constants, 'isCN', 'get').mockReturnValue(locale.startsWith('zh'));
  // Rendering is what matters here, not the output: the wrapper saves the functions for texts and
  // numbers while it renders.
  render(
    <BaseProvider
      locale={createAppLangInfo()}
      theme={QuilmoTheme('light', false, 'ios')}
      dateFormatter={new DateFormatter()}
    >
      <I18nWrapper />
    </BaseProvider>,
  );
};

/**
 * These can be taken out of the object once, before any render, because they read the saved
 * functions anew at each call.
 */
const { strings, number2ShortString, localizedCategory } = i18n;

// Must stay the first test: once a screen has been rendered, the saved functions are never cleared
// and the fallback can't be reached any more. Before rendering, placeholders stay unfilled, an
// unknown id is returned as it is, and numbers have no padded decimals: -1500 / 1000 is written
// "-1.5K", whereas the formatter of the screens makes it "-1.50K".
test('texts and numbers are available before and after the first screen is rendered', () => {
  expect(strings('update_api_key', { exchange: 'KuCoin' })).toBe('Update {exchange} API Key');
  expect(strings('no_such_text')).toBe('no_such_text');
  expect(number2ShortString(1234567890)).toBe('1.23B');
  expect(number2ShortString(-1500)).toBe('-1.5K');

  showScreensIn('en');
  expect(strings('update_api_key', { exchange: 'KuCoin' })).toBe('Update KuCoin API Key');
  expect(localizedCategory('Stable Currency')).toBe('Stablecoin');
  expect(localizedCategory('Meme')).toBe('Meme');
});

// The unit is chosen before rounding: 999999 is below a million, so it is divided by 1000, and
// 999.999 is then rounded to "1,000.00K". The sign doesn't affect the choice, because sizes are
// compared with the absolute value. An undefined figure becomes NaN and then counts as 0.
test.each([
  [1234567, '1.23M'],
  [-1500, '-1.50K'],
  [999, '999.00'],
  [999999, '1,000.00K'],
  [undefined, '0.00'],
])('%s is written %s in short', (figure, text) => {
  showScreensIn('en');
  expect(number2ShortString(figure)).toBe(text);
});

// For zh-TW, `isCN` is true but the stub offers no texts. The lookup of `unit_wan` then yields the
// id itself, which makes `number2ShortString` fall back to K, M and B: 1,500,000 becomes "1.50M".
test('a language without translations shows English', () => {
  showScreensIn('fr');
  expect(strings('button_copy')).toBe('Copy');
  expect(number2ShortString(1500)).toBe('1.50K');
  showScreensIn('zh-TW');
  expect(number2ShortString(1_500_000)).toBe('1.50M');
});

// `trade_buy` shows the order in which the tables are merged, `trade_sell` a text that only the
// app's table has, and `trade_price` the English text that remains. For the numbers, 123456789 /
// 1e8 gives 1.23 with the unit for a hundred million, while 9999 lies just below the smallest
// Chinese unit, 10,000, and gets none.
test('translations replace English, and those of the trading screens replace those of the app', () => {
  showScreensIn('zh-CN');
  const texts = ['trade_buy', 'trade_sell', 'trade_price'].map((id) => strings(id));
  expect(texts).toEqual(['买入', '卖出', 'Price']);
  expect(number2ShortString(123456789)).toBe('1.23亿');
  expect(number2ShortString(9999)).toBe('9,999.00');
});
