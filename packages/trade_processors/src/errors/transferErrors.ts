/*
 * Chooses the user's messages for money moved into or out of running bots, and for operations such
 * as investing and redeeming. Refused transfers are matched by numeric code and fall back to the
 * refusals and investment limits shared with other bot changes. Transfers that fail after they
 * were accepted are matched by an error name instead. Refusals without a message of their own get
 * a general text that quotes the service's message, if there is one.
 */
import { TransferType } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { botRefusalText } from './botRefusal';
import { type InvestLimit, investLimitErrors } from './investLimitErrors';

type TransferDirection = 'in' | 'out';

interface TransferErrorData extends InvestLimit {
  max_amount?: number | string | null;
  base?: string;
  quote?: string;
}

interface TransferError {
  code: number | string;
  message?: string | null;
  data?: TransferErrorData | null;
}

const unknownError = ({ message }: TransferError, $st: Str) =>
  message ? `${$st('grid_err_error_manual')}: ${message}` : $st('grid_err_error_manual');

/**
 * Returns `undefined` for types other than profit and investment, which makes the caller show the
 * general message. The direction matters only for investments.
 */
const busyMessageId = (type: TransferType, direction: TransferDirection): string | undefined => {
  if (type === TransferType.profit) return 'transfer_profit_error_20002';
  if (type !== TransferType.investment) return undefined;
  return direction === 'in' ? 'fsa_order_add_position_20002' : 'fsa_order_reduce_position_20002';
};

export function getTransferErrorMessage(
  type: TransferType,
  error: TransferError,
  $st: Str,
  direction: TransferDirection,
): string {
  const data = error.data ?? {};
  // A code such as "ERR_NETWORK" becomes NaN and reaches the default branch, where
  // `botRefusalText` compares the original code.
  const code = Number(error.code);
  switch (code) {
    case -20002: {
      const id = busyMessageId(type, direction);
      return id ? $st(id) : unknownError(error, $st);
    }
    case -30003:
      return $st('transfer_profit_error_30003');
    case -30004:
      // The maximum is shown only for investments. For `max_amount` 500 and direction "in", the
      // add-position message gets max 500 and quote USDT; a missing or zero maximum gives the
      // general text.
      return data.max_amount && type === TransferType.investment
        ? $st(direction === 'in' ? 'fsa_order_add_position_max' : 'sr_order_reduce_position_max', {
            max: data.max_amount,
            quote: 'USDT',
          })
        : $st('transfer_profit_error_30004');
    default:
      // `||` is needed because a limit formatter returns "" when details are missing, and that
      // must lead on to the unknown-error text just as `undefined` does.
      return (
        botRefusalText(error, $st) ||
        investLimitErrors.get(code)?.({ data, $st }) ||
        unknownError(error, $st)
      );
  }
}

const TOO_MUCH: Readonly<Partial<Record<TransferType, string>>> = {
  [TransferType.margin]: 'Error_too_much_amount_margin_withDrawn',
  [TransferType.profit]: 'Error_too_much_amount_profit_withDrawn',
};

const NOT_ENOUGH: Readonly<Partial<Record<TransferType, string>>> = {
  [TransferType.margin]: 'Error_not_enough_balance_add_margin',
  [TransferType.investment]: 'Error_not_enough_balance_add_position',
};

/** The user's message for a transfer that the service had accepted, but could not complete. */
export function queryFsaOperationError(type: TransferType, name: string, $st: Str): string {
  switch (name) {
    case 'invalid_amount':
      return $st('transfer_profit_error_30004');
    case 'too_much_amount':
      // Types without an entry in the table, such as an investment, get the common wording.
      return $st(TOO_MUCH[type] ?? 'Error_too_much_amount_common');
    case 'not_enough_balance':
      return $st(NOT_ENOUGH[type] ?? 'not_enough_balance');
    case 'insufficient_funds':
      return $st('error_insufficient_funds');
    default:
      // An unknown name is returned untranslated, so the user sees the service's own word for the
      // error.
      return name;
  }
}

/**
 * The user's message when the service refuses an investment, a redemption or a profit payout. Only
 * the operator's other apps use this function and have its messages.
 */
export function queryFMOperationError(operation: string, error: TransferError, $st: Str): string {
  switch (Number(error.code)) {
    case 40020300:
      return $st('fm_arbitrage_error_40020300');
    case 40021102:
      // Operation names are compared exactly; for this code, any name other than these two gets
      // the profit message.
      if (operation === 'Invest') return $st('fm_arbitrage_invest_error_40021102');
      if (operation === 'Redeem') return $st('fm_arbitrage_redeem_error_40021102');
      return $st('fm_arbitrage_profit_error_40021102');
    case 40021103:
      return $st(
        operation === 'Invest'
          ? 'fm_arbitrage_invest_error_40021103'
          : 'fm_arbitrage_redeem_error_40021103',
      );
    case 40020901:
      return $st('fm_arbitrage_error_40020901');
    default:
      return unknownError(error, $st);
  }
}
