/*
 * Checks that interval names are complete and that the indicator menu depends on the platform.
 */
import { afterEach, expect, it } from 'vitest';
import { Constants } from '../device/Constants';
import { Indicator, Interval } from '../device/chartTypes';
import { getSupportedSubIndicator, intervalToDisplayName } from './chartNames';

/**
 * `Constants` is shared by the tests, so the real value is put back after each one.
 */
const { isAndroid } = Constants;
afterEach(() => Object.assign(Constants, { isAndroid }));

it('has a text for every interval', () => {
  const names = Object.values(Interval).map(intervalToDisplayName);
  expect(names.filter((name) => !name || name.startsWith('trading_view'))).toEqual([]);
});

it('leaves out the indicators that the chart of iOS lacks', () => {
  const android = getSupportedSubIndicator();
  Object.assign(Constants, { isAndroid: false });
  const ios = getSupportedSubIndicator();
  // The three indicators listed below make up the difference: 17 - 3 = 14.
  expect([android.length, ios.length]).toEqual([17, 14]);
  expect(android.filter((indicator) => !ios.includes(indicator))).toEqual([
    Indicator.stochRsi,
    Indicator.cr,
    Indicator.emv,
  ]);
});
