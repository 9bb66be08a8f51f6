/*
 * Checks the names and parameters of the events that Report hands to the native analytics module.
 */
import { NativeModules } from 'react-native';
import { expect, it, vi } from 'vitest';
import { Report } from './Report';

/**
 * Each call rejects, so the tests also run through the path where Report swallows a failed send.
 */
const logEvent = vi
  .spyOn(NativeModules.Analytics, 'logEvent')
  .mockRejectedValue(new Error('offline'));

// Parts hold up to 100 characters, so 250 gives 100, 100 and 50; an empty text matches nothing and
// keeps the default empty message.
it.each([
  [0, { message: '' }],
  [100, { message: 'x'.repeat(100) }],
  [101, { message: 'x'.repeat(100), message2: 'x' }],
  [250, { message: 'x'.repeat(100), message2: 'x'.repeat(100), message3: 'x'.repeat(50) }],
])('splits an error text of %i characters into parameters', (length, message) => {
  Report.import_key_result('binance', false, 'x'.repeat(length));
  expect(logEvent).toHaveBeenLastCalledWith('import_key_result', {
    exchange: 'binance',
    success: 'false',
    ...message,
  });
});

it('counts an import from the rank lists as both events', () => {
  // Drops the calls recorded by the cases above but keeps the rejecting mock.
  logEvent.mockClear();
  Report.bot_rank_import_key_result('binance', true);
  const parameters = { exchange: 'binance', success: 'true', message: '' };
  expect(logEvent.mock.calls).toEqual([
    ['bot_rank_import_key_result', parameters],
    ['import_key_result', parameters],
  ]);
});
