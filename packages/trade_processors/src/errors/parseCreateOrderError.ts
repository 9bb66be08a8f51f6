/*
 * Turns whatever a failed order creation threw into one message for the user. The failure is first
 * read into a `CreateOrderError`, then matched by its text, next by the pair's limits and last by
 * its code in `CreateOrderErrorTable`. The first step that recognises the error decides, so the
 * order of the steps matters. An empty result means that no usable message was found, and a
 * general one takes its place.
 */
import { CreateOrderFailedReason, ExchangeOrderType } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { type CreateOrderError, readCreateOrderError } from './CreateOrderError';
import { CreateOrderErrorTable, type RefusedOrder } from './createOrderErrorTable';
import { TradeErrorConstants } from './TradeErrorConstants';

/**
 * Errors that are recognised by their text. Exchanges word them differently, and send codes that
 * mean other errors, so these texts are checked before the code.
 */
const BALANCE_TOO_SMALL =
  /INSUFFICIENT_FUNDS|Insufficient fund|insufficient balance|account balance insufficient|Not enough balance/;
const QUANTITY_TOO_SMALL =
  /MIN_TRADE_REQUIREMENT_NOT_MET|Invalid quantity|Quantity not a valid number|Quantity too low|MIN_NOTIONAL|less than the min limit order/;
/**
 * Ignores case, unlike the patterns above, so "Network Request failed" matches too.
 */
const OFFLINE = /network request failed/i;
/** Errors of orders that were not sent, because the user's session has ended. */
const SIGNED_OUT = /^(UnAuthorized|unknown_error_message)$/;

/**
 * The text in the response wins over the error's own message; an empty one is passed over.
 */
const textOf = ({ response, message }: CreateOrderError) => response?.msg || message || '';

const unknownError = (code: string | number, error: CreateOrderError, $st: Str) =>
  TradeErrorConstants.unknownError(code, textOf(error) || JSON.stringify(error), $st);

/**
 * Returns "" when there is no code, which leaves the fallback to the caller. A code that is not in
 * the table already gets its unknown-error text here, with the real code in it.
 */
const messageByCode = (refused: RefusedOrder) => {
  const { error, $st } = refused;
  const { code } = error;
  if (!code) return '';
  const formatMessage = CreateOrderErrorTable.get(Number(code));
  return formatMessage ? formatMessage(refused) : unknownError(code, error, $st);
};

/**
 * The message for an order that is below one of the pair's limits; `undefined` for other errors.
 */
const messageByLimit = ({ error: { response }, base, quote, $st }: RefusedOrder) => {
  const limit = response?.msg ?? '';
  // The code is compared only after the reason has matched, because `response.code` counts as a
  // kind of limit only for these refusals.
  if (!response?.reason?.includes('create failed low')) return undefined;
  switch (response.code) {
    case CreateOrderFailedReason.lowAmount:
      return $st('trade_error_low_amount', { amount: `${limit} ${base}` });
    case CreateOrderFailedReason.lowPrice:
      return $st('trade_error_price_too_low', { price: limit });
    case CreateOrderFailedReason.lowQuoteAmount:
      return $st('trade_error_low_cost', { cost: `${limit} ${quote}` });
    default:
      return undefined;
  }
};

const messageOf = (refused: RefusedOrder): string => {
  const { error, $st } = refused;
  const text = textOf(error);
  if (BALANCE_TOO_SMALL.test(text)) return $st('trade_create_order_insufficient_balance');
  if (QUANTITY_TOO_SMALL.test(text)) return $st('trade_create_order_less_than_min_quantity');
  if (OFFLINE.test(text)) return $st('network_error');
  if (SIGNED_OUT.test(text)) return $st('account_expired_relogin_content');
  // `undefined` from the limit check passes control to the code. For -47 with the text
  // "MIN_NOTIONAL", this line isn't reached, since the quantity pattern has matched.
  return messageByLimit(refused) ?? messageByCode(refused);
};

export const parseCreateOrderError = (
  orderType: string,
  failure: unknown,
  base: string,
  quote: string,
  $st: Str,
): string => {
  const error = readCreateOrderError(failure);
  const message = messageOf({ orderType, error, data: error.data ?? {}, base, quote, $st });
  // "" also comes from table entries whose details are missing, such as -60004 without
  // `max_investment`, so the test is for an empty text and not just for `undefined`.
  if (message) return message;
  return orderType === ExchangeOrderType.gridFuture
    ? $st('lib_ui_future_create_unknown_error')
    : unknownError('-1', error, $st);
};
