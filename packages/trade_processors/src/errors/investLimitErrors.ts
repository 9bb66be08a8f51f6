import type { Str } from '@kestrelvane/ui_base';

/** What such a refusal names. */
export interface InvestLimit {
  max_investment?: number | string | null;
  currency?: string;
  coin?: string;
}

/** "" when the refusal lacks what the sentence needs. */
type Sentence = (refusal: { data: InvestLimit; $st: Str }) => string;

/** The same limits hold when an arbitrage bot is created and when money is added to it. */
export const investLimitErrors: ReadonlyMap<number, Sentence> = new Map<number, Sentence>([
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
]);
