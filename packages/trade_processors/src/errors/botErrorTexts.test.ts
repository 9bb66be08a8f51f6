/*
 * Checks which text a user sees for a stopped bot, an engine error, a refused or failed transfer
 * and a lost request. Where `$st` is passed in, the expected text is the message id, followed by
 * the arguments as JSON if there are any.
 */
import { TransferType } from '@kestrelvane/trade_lib';
import { expect, test } from 'vitest';
import { $st } from '../__fixtures__/forms';
import { ErrorUtils } from './ErrorUtils';
import { ParseErrorUtils } from './ParseErrorUtils';

const { profit, margin, investment } = TransferType;

// The same state and reason read differently for each type: "canceled" without a reason is an
// error for `grid_classic` but the user's own cancellation for `ig`, and with `auto_close` it is
// `ig` that shows the error.
test.each([
  ['grid_classic', 'canceled', undefined, 'order_status_error_appear'],
  ['grid_classic', 'canceled', 'auto_close', 'order_status_auto_close'],
  ['grid_classic', 'submitted', 'auto_close', 'order_status_traded'],
  ['grid_v3', 'canceling', 'user_cancel', 'order_status_canceling'],
  ['smart_rebalance', 'canceled', 'canceled', 'order_msg_user_cancel'],
  ['ig', 'canceled', undefined, 'order_msg_user_cancel'],
  ['ig', 'canceled', 'auto_close', 'order_status_error_appear'],
  ['aip', 'canceled', 'loss_stop', 'order_status_canceled'],
  ['aip', 'filled', undefined, 'order_status_traded'],
] as const)('a %s bot that is %s by %s shows %s', (type, state, reason, id) => {
  expect(ParseErrorUtils.queryOrderErrorMessage(type, state, reason)).toBe(id);
});

// Different names may share one message, as the first two do. Plain objects inherit a member
// called `constructor`, so the last case makes sure that such a name gets the general message and
// not an inherited function.
test.each([
  ['error_in_create_order', 'ERROR_CREATE_EXCHANGE_ORDER_FAILED'],
  ['CREATE_EXCHANGE_ORDER_FAILED', 'ERROR_CREATE_EXCHANGE_ORDER_FAILED'],
  ['Error_to_get_balance', 'grid_err_error_in_get_balance'],
  ['error_none_balances_got', 'grid_err_error_none_balances_got'],
  ['ORDER_BOOK_INVALID', 'no_orderbook'],
  ['Invalid_Api_Key', 'grid_err_error_manual'],
  ['constructor', 'grid_err_error_manual'],
])('shows the engine error %s as %s', (name, id) => {
  expect(ParseErrorUtils.translateGridErrMsgInfo(name, 'BTC', 'USDT', $st)).toBe(
    `${id} {"base":"BTC","quote":"USDT"}`,
  );
});

// The message depends on the type as well as the code: -30004 gives one text for `profit` and
// another for `investment`. The case of -60003 has no data and still names a maximum.
test.each([
  [margin, { code: -20002 }, 'in', 'grid_err_error_manual: busy'],
  [investment, { code: -20002 }, 'out', 'fsa_order_reduce_position_20002'],
  [profit, { code: -16202 }, 'out', 'account_expired_relogin_content'],
  [profit, { code: -30004, data: { max_amount: 5 } }, 'out', 'transfer_profit_error_30004'],
  [
    investment,
    { code: -30004, data: { max_amount: 5 } },
    'in',
    'fsa_order_add_position_max {"max":5,"quote":"USDT"}',
  ],
  [
    profit,
    { code: -50004, data: { base: 'BTC3P', quote: 'USDT' } },
    'in',
    'fsa_cancel_error_50 {"symbol":"BTC3L/USDT"}',
  ],
  [
    investment,
    { code: -60003, data: null },
    'in',
    'trade_error_fsa_max_limit {"max":"100000 USDT"}',
  ],
  // The next errors lack the details that their own message needs, so the service's message is
  // shown.
  [investment, { code: -60004 }, 'in', 'grid_err_error_manual: busy'],
  [profit, { code: -1, message: undefined }, 'in', 'grid_err_error_manual'],
] as const)('shows a refused %s transfer with %j (%s) as %s', (type, error, direction, text) => {
  // The case is spread last so that its own `message` replaces "busy". An explicit `undefined`
  // replaces it too, which leaves the general message without a suffix.
  expect(
    ParseErrorUtils.getTransferErrorMessage(type, { message: 'busy', ...error }, $st, direction),
  ).toBe(text);
});

// A name without a message of its own comes back unchanged, so the user still sees something for a
// new one.
test.each([
  [margin, 'too_much_amount', 'Error_too_much_amount_margin_withDrawn'],
  [profit, 'not_enough_balance', 'not_enough_balance'],
  [profit, 'a_new_error', 'a_new_error'],
])('shows a %s transfer that failed with %s as %s', (type, name, text) => {
  expect(ParseErrorUtils.queryFsaOperationError(type, name, $st)).toBe(text);
});

// An empty message counts as none, so the second case falls back to its code. The message of an
// `Error` isn't enumerable and must be read by name: `JSON.stringify` would give "{}".
test.each([
  [{ code: -1001, message: 'Too many requests', data: null }, 'Too many requests'],
  [{ code: -1001, message: '' }, 'code -1001'],
  [new Error('Network Error'), 'Network Error'],
  ['not back', 'not back'],
])('describes the failure %j as %s', (failure, text) => {
  expect(ErrorUtils.transErrorToString(failure)).toBe(text);
});
