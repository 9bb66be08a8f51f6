import { type CreateOrderFailedReason, isRecord } from '@kestrelvane/trade_lib';
import type { InvestLimit } from './investLimitErrors';

/** Details that the bot service adds to a refusal. Each error code has its own fields. */
export interface CreateOrderErrorData extends InvestLimit {
  base?: string;
  quote?: string;
  /** The country that a regional block names: "CN", "USA". */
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
  /**
   * The result of the check of the pair's limits; absent for other errors. `msg` is the limit that
   * the order violates.
   */
  response?: { code?: CreateOrderFailedReason; reason?: string; msg?: string };
}

/** Streams can fail with any value: a text becomes the message, other primitives an empty error. */
export const readCreateOrderError = (error: unknown): CreateOrderError => {
  if (isRecord(error)) return error;
  return typeof error === 'string' ? { message: error } : {};
};
