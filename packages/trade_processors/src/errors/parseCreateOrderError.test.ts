import type { Str } from '@kestrelvane/ui_base';
import { expect, test } from 'vitest';
import { parseRemoteCountryCodeToString } from './countryNames';
import { formatterToString } from './formatterToString';
import { parseCreateOrderError } from './parseCreateOrderError';

/**
 * Values are appended as JSON, so a case checks both the chosen message and what is filled into
 * it; without values only the id is returned.
 */
const $st: Str = (id, values) => (values ? `${id} ${JSON.stringify(values)}` : id);

/**
 * The limit itself is in `msg`; the unit is added from the order's pair, which gives "0.001 BTC".
 */
const lowAmount = { code: 1, reason: 'create failed low amount', msg: '0.001' };

// Two cases end in code -1 for different reasons: -60004 without data is a known code whose
// formatter returns "", while `undefined` has no code at all.
test.each([
  [{ code: -33 }, 'grid_create_error_has_pending'],
  [{ code: -47 }, 'trade_error_bot_order_can_not_more {"max":30}'],
  // The message of the next errors depends on their text, which is more precise than their code.
  [{ code: -47, message: 'Insufficient fund' }, 'trade_create_order_insufficient_balance'],
  [{ code: -47, message: 'MIN_NOTIONAL' }, 'trade_create_order_less_than_min_quantity'],
  [{ code: -47, message: 'Network Request failed' }, 'network_error'],
  [
    { code: -48, message: 'leveraged coin investment exceed 5000' },
    'trade_error_symbol_invest_high {"max":"5000"}',
  ],
  [{ code: -49, data: null }, 'bot_error_50 {"symbol":"BTC/USDT"}'],
  [{ code: -50, data: { base: 'ETH3P', quote: 'MBTC' } }, 'bot_error_50 {"symbol":"ETH3L/mBTC"}'],
  [
    { code: -99, data: { country: 'CHN' } },
    'bot_trading_country_disable_desc {"country":"chinese_mainland","bot":"grid_v3"}',
  ],
  [
    { code: -60004, data: { max_investment: 9, currency: 'USDT' } },
    'trade_error_market_spending_more {"limit":"9 USDT"}',
  ],
  [{ code: -60004 }, 'trade_error_unknown code: -1. msg: {"code":-60004}'],
  [{ code: -99003, data: { kv_order_data: { investment: ['Too little'] } } }, 'Too little'],
  [{ code: -40101, message: 'the vault holds no such key' }, 'trade_grid_error_sign_failed'],
  [{ code: -401, message: 'UnAuthorized', data: {} }, 'account_expired_relogin_content'],
  [
    { code: -1, message: 'unknown_error_message', data: 'invalid_param' },
    'account_expired_relogin_content',
  ],
  [{ code: 12345, message: 'Odd' }, 'trade_error_unknown code: 12345. msg: Odd'],
  [{ response: lowAmount }, 'trade_error_low_amount {"amount":"0.001 BTC"}'],
  [
    { response: { ...lowAmount, code: 3, reason: 'create failed low quote amount', msg: '5' } },
    'trade_error_low_cost {"cost":"5 USDT"}',
  ],
  [undefined, 'trade_error_unknown code: -1. msg: {}'],
])('shows %j as "%s"', (error, text) => {
  // The pair is the same for all cases, so BTC/USDT in an expected text comes from the order and
  // other coins come from the refusal.
  expect(parseCreateOrderError('grid_v3', error, 'BTC', 'USDT', $st)).toBe(text);
});

// The same refusal gives a text with code -1 for other order types; only the fallback depends on
// the type here.
test('shows a message for futures grids when the reason is unknown', () => {
  expect(parseCreateOrderError('future_grid', { code: -60004 }, 'BTC', 'USDT', $st)).toBe(
    'lib_ui_future_create_unknown_error',
  );
});

test('shows the code of a country that has no translation', () => {
  expect(['USA', 'JP', ''].map((code) => parseRemoteCountryCodeToString(code, $st))).toEqual([
    'united_states',
    'JP',
    '',
  ]);
});

// An empty string is already text and stays empty, whereas 0 counts as no error. An empty
// `message` is not used, so the whole object is shown as JSON.
test.each([
  ['text', 'text'],
  ['', ''],
  [{ message: 'Said' }, 'Said'],
  [new Error('Thrown'), 'Thrown'],
  [{ message: '', code: 3 }, '{"message":"","code":3}'],
  [0, 'error is undefined'],
  [7, '7'],
])('formats %j as "%s"', (value, text) => {
  expect(formatterToString(value)).toBe(text);
});
