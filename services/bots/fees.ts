/*
 * Answers questions about what trading, borrowing and funding cost. The handlers keep no state of
 * their own: rates come from constants, `feeRateOf` and `nextFunding`, and market prices are
 * needed just to turn the lending limit into an amount of coins. Routes that describe pairs or
 * funding tables in general are open, while the others require an account.
 */
import { decimalText, tidy } from '../core/amounts';
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, record } from '../core/shapes';
import { feeRateOf, OPERATOR } from '../exchangeRules';
import { nextFunding } from '../futures/funding';
import { snapshotOf } from './botContext';
import { LIQUIDATION_BAR } from './strategies/liquidation';
import { LOAN_RATE } from './strategies/loan';

/** How much of each coin the operator can lend in total, in dollars. */
const MAX_LOANS = 250_000;

const leveragedPairs = ['BTC_USDT', 'ETH_USDT', 'SOL_USDT', 'XRP_USDT', 'DOGE_USDT', 'ADA_USDT'];

/** Serves the fees and the interest that bots pay, and the funding fees that they earn. */
export function fees({ router, state }: Services): void {
  const open = { access: 'open' } as const;
  const account = { access: 'account' } as const;

  router.get('tradeServiceHost', '/order/user_fee', account, ({ query }) => {
    // Exactly one underscore with text on both sides passes: BTC_USDT does, BTC and A_B_C don't.
    // The pair is checked for its form alone and has no influence on the rate.
    if (!/^[^_]+_[^_]+$/.test(query.get('pair') ?? '')) {
      refuse(refusalCode.malformed, 'pair must be BASE_QUOTE');
    }
    const rate = feeRateOf(OPERATOR);
    return answer({ maker_fee_rate: rate, taker_fee_rate: rate });
  });
  // The exchange comes from the body here, whereas the route above uses the operator's rate for
  // both maker and taker.
  router.post('tradeServiceHost', '/order/query_grid_fee_rate', account, ({ body }) =>
    answer({ fee_rate: feeRateOf(body(record({ exchange: filledText })).exchange) }),
  );

  router.get('tradeServiceHost', '/order/pair_config', open, () =>
    answer(Object.fromEntries(leveragedPairs.map((pair) => [pair, { leverage_ratios: [2, 3] }]))),
  );
  router.get('tradeServiceHost', '/order/available_amount', account, ({ query }) => {
    const price = snapshotOf(state).price(query.get('coin') ?? '', 'USDT');
    // This must come before the division, which would give Infinity for a price of 0.
    if (!price) refuse(refusalCode.malformed, 'coin must name a coin that the operator lends');
    // The limit is in dollars, so a coin at 50 USDT can be lent up to 250,000 / 50 = 5,000 coins.
    return answer({ amount: decimalText(MAX_LOANS / price) });
  });
  router.get('tradeServiceHost', '/order/interest_rate', account, () =>
    answer({
      base_debt_rate: decimalText(LOAN_RATE),
      quote_debt_rate: decimalText(LOAN_RATE),
      liquidation_bar: decimalText(LIQUIDATION_BAR),
    }),
  );

  router.get('tradeServiceHost', '/order/funding_rate', account, () =>
    answer({ funding_rate: nextFunding().rate, time: nextFunding().time }),
  );
  const fundingRecords = (quote: string, bases: readonly string[]) => {
    const { rate, time } = nextFunding();
    return bases.map((base, index) => {
      // Lowers the average step by step along the list, so that the coins differ but stay above
      // half the current rate. With 3 bases the factors are 1, 5/6 and 2/3; with 8, the last one
      // is 1 - 7/16 = 0.5625. One number serves all four periods.
      const average = decimalText(tidy(rate * (1 - index / (2 * bases.length))));
      return {
        symbol: `${base}/${quote}`,
        base,
        quote,
        average_1day: average,
        average_7days: average,
        average_30days: average,
        average_180days: average,
        last_funding_fee_rate: decimalText(rate),
        next_funding_fee_time: time,
      };
    });
  };
  router.get('tradeServiceHost', '/orders/funding_fee_rates/', open, () =>
    answer(fundingRecords('USDT', ['BTC', 'ETH', 'XRP', 'BNB', 'SOL', 'DOGE', 'ADA', 'LTC'])),
  );
  router.get('tradeServiceHost', '/orders/coin_margined_funding_fee_rates/', open, () =>
    answer(fundingRecords('USD', ['BTC', 'ETH', 'BNB'])),
  );
}
