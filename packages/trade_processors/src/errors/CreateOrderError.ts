import { type CreateOrderFailedReason, isRecord } from '@kestrelvane/trade_lib';
import type { InvestLimit } from './investLimitErrors';

/**
 * Details that the bot service adds when it refuses an order. Each error code has its own fields.
 */
export interface CreateOrderErrorData extends InvestLimit {
  base?: string;
  quote?: string;
  /** The country from which the service refuses orders, such as "CN" or "USA". */
  country?: string;
  quote_total_investment_max?: number | string;
  limit?: number | string;
  kv_order_data?: { investment?: readonly string[] };
}

/** Why an order was not created: a server's refusal, or the app's own check before it was sent. */
export interface CreateOrderError {
  /** The error code: 0 or absent for errors without one. The HTTP client's own codes are texts. */
  code?: number | string | null;
  message?: string | null;
  data?: CreateOrderErrorData | null;
  /** Set when the order violates one of its pair's limits. `msg` is this limit. */
  response?: { code?: CreateOrderFailedReason; reason?: string; msg?: string };
}

/**
 * Reads the value with which a stream has failed. A text becomes the message, other primitives
 * become an empty error.
 */
export const readCreateOrderError = (error: unknown): CreateOrderError => {
  if (isRecord(error)) return error;
  return typeof error === 'string' ? { message: error } : {};
};
