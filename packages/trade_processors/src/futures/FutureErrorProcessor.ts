import { isRecord } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { ErrorUtils } from '../errors/ErrorUtils';
import { MARGIN_CAP } from './manualOrderMargin';

/** The ids of the user's messages, by the beginning of the exchange's error text. */
const messageIdsByText = [
  [
    'Leverage is smaller than permitted: insufficient margin balance.',
    'future_error_leverage_is_smaller_insufficient_margin',
  ],
  [
    'Margin type cannot be changed if there exists open orders.',
    'future_error_exist_orders_to_change_margin_type',
  ],
  ["Limit price can't be higher than", 'future_error_limit_price_need_lower'],
  ['Margin is insufficient', 'future_margin_insufficient'],
] as const;

const messageIdsByCode = new Map<unknown, string>([
  // Orders by hand are refused while an arbitrage bot uses the account.
  [40300100, 'future_trade_error_had_fsa'],
  [40300200, 'future_spot_transfer_failed_cause_adjusting'],
  [40300970, 'future_trading_margin_need_low'],
  [40300980, 'future_trading_disable_desc'],
]);

function textOf(error: unknown): string {
  if (typeof error === 'string') return error;
  if (isRecord(error) && typeof error.message === 'string' && error.message) return error.message;
  return ErrorUtils.transErrorToString(error);
}

/**
 * The user's message for an error of a futures account. The error's code counts before its text,
 * since it is more precise.
 */
function toMessage(error: unknown, str: Str): string {
  const codeMessageId = isRecord(error) ? messageIdsByCode.get(error.code) : undefined;
  if (codeMessageId) return str(codeMessageId, { max: `${MARGIN_CAP} USDT` });
  const text = textOf(error);
  const known = messageIdsByText.find(([beginning]) => text.startsWith(beginning));
  if (!known) return text;
  const [beginning, messageId] = known;
  // Only the text about a limit price goes on, with the highest allowed price.
  return str(messageId, { price: text.slice(beginning.length + 1) });
}

export const FutureErrorProcessor = { toMessage } as const;
