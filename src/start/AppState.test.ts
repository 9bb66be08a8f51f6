/*
 * Checks how the store and the device's storage work together across starts of the app. startApp()
 * stands for one start and returns a function that reads the state of that start's store; settle()
 * lets the pending reads and writes finish. A typical test changes settings, starts the app again
 * on the same storage and compares the slices. The storage is shared by all starts within a test,
 * so it is cleared before each one.
 */
import { isDeepStrictEqual } from 'node:util';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Config } from '../device/Config';
import type { AppStoreState } from '../store/AppStoreState';
import { changeBotCreateBtnSetting } from '../store/botButtonSlice';
import { changeDefaultAreaSetting } from '../store/defaultAreaSlice';
import { dispatch, getStore } from '../store/dispatch';
import { setExchangeRate } from '../store/exchangeRateSlice';
import { changeIndicatorSetting, defaultIndicatorSetting } from '../store/indicatorSlice';
import { changeKlineInterval } from '../store/klineIntervalSlice';
import { setTheme, setTickerReversed } from '../store/themeSlice';
import { settle, startApp, stored } from './__fixtures__/phone';

// An entry left by an earlier test would otherwise count as a setting that the user chose.
beforeEach(() => stored.clear());

describe('the next start of the app', () => {
  it('shows the settings that the user chose, also without any service', async () => {
    // This start gets an answer for the exchange rates; every other request is answered with an
    // empty object.
    startApp((path) =>
      path === '/fiatmap.json' ? [{ base: 'usd', quote: 'eur', price: 0.9 }] : {},
    );
    await settle();
    const chosen = {
      klineInterval: '1h',
      botButtonType: { side: 'left', size: 'min' },
      defaultAreaSetting: { default1: '1m', default2: '5m', default3: '1h', default4: '8h' },
      indicatorSetting: { ...defaultIndicatorSetting, sub2: 6, showAlertLine: false },
    } as const;
    changeKlineInterval(chosen.klineInterval);
    changeBotCreateBtnSetting(chosen.botButtonType);
    changeDefaultAreaSetting(chosen.defaultAreaSetting);
    changeIndicatorSetting(chosen.indicatorSetting);
    // Only the currency is passed. The rate of 0.9 comes from the answer above and is stored with
    // it.
    await setExchangeRate('EUR');
    await settle();

    // The second start is given no answers, so the rate of 0.9 it shows has to come from the
    // storage.
    const getState = startApp();
    await settle();
    expect(getState()).toMatchObject({
      ...chosen,
      exchangeRate: { currency: 'EUR', exchangeRate: 0.9 },
    });
  });

  it('has the theme and the colours of rise and fall that the user chose', async () => {
    startApp();
    setTheme('dark');
    setTickerReversed(true);
    // Makes the import below evaluate the module anew, which creates a new store.
    vi.resetModules();
    const { AppState } = await import('./AppState');
    // There is no init() or settle() before this check: unlike the other settings, the theme has
    // to be in the store from its creation.
    expect(AppState.store.getState().theme).toMatchObject({
      name: 'dark',
      reversed: true,
      colorIncrease: '#F04866',
    });
  });

  it('knows the signed-in user as long as there is an account token', async () => {
    const profile = { userId: 'u1', nickname: 'Ada' };
    const nobody = { isInitialized: true };
    const first = startApp();
    await settle();
    expect(first().accountInfo).toEqual(nobody);
    dispatch('type_account_sign_in', profile);
    const token = { token: 't', expireAt: 9_999_999_999 };
    await Config.setString('account_token', JSON.stringify({ access: token, refresh: token }));
    await settle();

    const second = startApp();
    // Read before settle(): the stored account isn't known yet, and isInitialized tells this apart
    // from a start without a user.
    expect(second().accountInfo).toEqual({ isInitialized: false });
    await settle();
    expect(second().accountInfo).toEqual({ ...profile, isInitialized: true });
    await Config.setString('account_token', '');

    // Nothing here removes the stored profile. Changing the token entry is enough for this start
    // to come up without a user.
    const third = startApp();
    await settle();
    expect(third().accountInfo).toEqual(nobody);
  });
});

describe('a stored value that cannot be read', () => {
  // Valid values, each different from the default of its slice. The test below recognises a reset
  // by equality with the default, so a value like "4h", the default interval, would be taken for a
  // reset.
  const values = {
    setting_exchange_rate: '{"currency":"EUR","exchangeRate":0.9}',
    key_kline_interval: '1h',
    key_bot_trade_button_setting: '{"side":"left","size":"min"}',
    key_default_area_setting: '{"default1":"1m","default2":"5m","default3":"1h","default4":"8h"}',
    key_indicator_setting: '{"main":3,"showAlertLine":false}',
    key_ad_config: '{"version":5,"active":{}}',
  };
  type Key = keyof typeof values;
  // Object.keys returns plain strings, hence the cast.
  const keys = Object.keys(values) as Key[];

  // Brings the slices under the names of their storage keys, so that a stored value and its slice
  // can be compared by one key.
  const sliceOf = (state: AppStoreState) => ({
    setting_exchange_rate: state.exchangeRate,
    key_kline_interval: state.klineInterval,
    key_bot_trade_button_setting: state.botButtonType,
    key_default_area_setting: state.defaultAreaSetting,
    key_indicator_setting: state.indicatorSetting,
    key_ad_config: state.adConfig,
  });

  // The damage ranges from broken JSON, through valid JSON of the wrong kind, to an object whose
  // fields have names that the settings use but values of wrong types.
  it.each([
    '{"half":',
    'null',
    '5',
    '"text"',
    '[]',
    '{}',
    '[{"version":1}]',
    '{"currency":5,"exchangeRate":"1","side":1,"default1":null,"main":"ma","version":"1"}',
  ])('such as %s resets only its own setting', async (damage) => {
    // The storage is empty at this point, so this start shows the defaults.
    const getDefaults = startApp();
    await settle();
    const defaults = sliceOf(getDefaults());
    for (const damaged of keys) {
      // Writes all the keys again in each round, which also repairs the one damaged in the round
      // before. The damaged key comes after the spread and so replaces the valid value.
      await stored.setMany({ ...values, [damaged]: damage });
      const getState = startApp();
      await settle();
      const slices = sliceOf(getState());
      // Works in both directions: the damaged setting must equal its default, and no other setting
      // may.
      expect(keys.filter((key) => isDeepStrictEqual(slices[key], defaults[key]))).toEqual([
        damaged,
      ]);
    }
  });

  it('resets only the damaged field of a setting with independent fields', async () => {
    await stored.setMany({
      key_bot_trade_button_setting: '{"side":"left","size":"huge"}',
      key_indicator_setting:
        '{"main":3,"sub1":99,"maParams":[7,14],"emaParams":[7,"14",21],"range":"2d"}',
    });
    const getState = startApp();
    await settle();
    // The side "left" is kept, although the default is "right"; only the unknown size "huge" is
    // replaced by the default "left".
    expect(getState().botButtonType).toEqual({ side: 'left', size: 'left' });
    // Only main survives. A list of parameters counts as one field: the single string "14" resets
    // all of emaParams, and maParams falls back because it has two entries instead of three.
    expect(getState().indicatorSetting).toEqual({ ...defaultIndicatorSetting, main: 3 });
  });
});

it('neither changes nor writes anything for a setting that is already in force', async () => {
  const getState = startApp();
  await settle();
  // Removes what the start itself may have written, so that the list of keys at the end shows only
  // later writes.
  await stored.clear();
  const state = getState();
  changeKlineInterval('4h');
  changeBotCreateBtnSetting({ side: 'right', size: 'left' });
  // Passes a copy: the setting has to be recognised as unchanged by its content, not by being the
  // same object.
  changeDefaultAreaSetting({ ...state.defaultAreaSetting });
  changeIndicatorSetting({ ...state.indicatorSetting, maParams: [5, 10, 20] });
  await setExchangeRate('USD');
  // @ts-expect-error no slice knows this action
  getStore().dispatch({ type: 'unknown' });
  // Gives a wrong write the time to reach the storage before the check.
  await settle();
  // Compares by identity. combineReducers returns the old state object only if no slice has
  // changed, so one needless copy in any slice would fail here.
  expect(getState()).toBe(state);
  expect(await stored.getAllKeys()).toEqual([]);
});

it.each([
  ['a range', { range: undefined }, { range: '1d' }],
  [
    'a chart style and parameters',
    { chartStyle: 0, maParams: undefined },
    { chartStyle: 0, maParams: [5, 10, 20] },
  ],
])('completes an indicator setting that lacks %s', (_, lack, completed) => {
  const getState = startApp();
  // The lacking fields come last, so their undefined replaces the value from the defaults. The
  // chart style 0 has to survive the completion, although it is falsy.
  changeIndicatorSetting({ ...defaultIndicatorSetting, sub2: 6, ...lack });
  expect(getState().indicatorSetting).toMatchObject({ sub2: 6, ...completed });
});

it('gives a formatter of the order that the phone reports', () => {
  const getState = startApp();
  dispatch('type_change_date_formatter', 1);
  const monthFirst = getState().dateFormatter;
  expect(monthFirst.type).toBe(1);
  // The same order again has to keep the same formatter object, so that components that select it
  // don't render again.
  dispatch('type_change_date_formatter', 1);
  expect(getState().dateFormatter).toBe(monthFirst);
});
