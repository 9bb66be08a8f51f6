import type { Str } from '@kestrelvane/ui_base';

/** The `data` of an error about an investment limit. */
export interface InvestLimit {
  max_investment?: number | string | null;
  currency?: string;
  coin?: string;
}

/**
 * Formats the user's message for a refusal; "" when the refusal lacks a detail that the message
 * needs.
 */
type FormatMessage = (refusal: { data: InvestLimit; $st: Str }) => string;

/**
 * The user's messages for investments above a limit, by the service's error code. They apply to new
 * bots and to money that is added to running ones.
 */
export const investLimitErrors: ReadonlyMap<number, FormatMessage> = new Map<number, FormatMessage>(
  [
    [-60002, ({ $st }) => $st('trade_error_fsa_max_limit', { max: '50000 USDT' })],
    [
      -60003,
      ({ data, $st }) =>
        $st('trade_error_fsa_max_limit', { max: `${data.max_investment || '100000'} USDT` }),
    ],
    [
      -60004,
      ({ data: { max_investment, currency }, $st }) =>
        max_investment && currency
          ? $st('trade_error_market_spending_more', { limit: `${max_investment} ${currency}` })
          : '',
    ],
    [
      -60005,
      ({ data: { coin, max_investment, currency }, $st }) =>
        coin && max_investment && currency
          ? $st('trade_error_fsa_max_limit_for_single_coin', {
              coin,
              value: max_investment,
              quote: currency,
            })
          : '',
    ],
  ],
);
