/*
 * Combines three sources into one statement for a key: the user's own coins, the coins that bots
 * hold or owe, and the swap account. Amounts are listed by source and then valued in dollars and
 * in bitcoin by the same calculation. Own coins, bots and debts count as trade, the swap account
 * as finance.
 */
import { heldByBots } from '../bots/heldByBots';
import { decimalText, sumOf, tidy } from '../core/amounts';
import { answer } from '../core/reply';
import type { Services } from '../core/services';
import { currenciesOf, swapBalanceOf } from '../keys/balances';
import { worthOf } from '../markets/prices';
import { priceTable } from '../markets/worthRecord';

/** Serves all accounts of a key in one response, with their value. */
export function walletFullBalance({ router, state }: Services): void {
  router.get('walletApiHost', '/balances_full/', { access: 'wallet' }, ({ key }) => {
    const coinsOfBots = [...heldByBots(state, key.id)];
    // `flatMap` removes one level of arrays, so the pair needs the outer brackets to stay
    // together. Coins with nothing held are left out.
    const held = coinsOfBots.flatMap(([coin, { held: amount }]) =>
      amount > 0 ? [[coin, amount] as const] : [],
    );
    const debts = coinsOfBots.flatMap(([coin, { owed: principal }]) =>
      principal > 0 ? { coin, principal, interest: 0 } : [],
    );
    const manual = currenciesOf(key.balances);
    const bots = Object.fromEntries(
      held.map(([coin, total]) => [coin, { free: total, used: 0, total }]),
    );
    const swap = swapBalanceOf(state, key);

    // The unit becomes part of the field names, so the results for both units can be spread into
    // one object.
    const totalsIn = (unit: 'usd' | 'btc') => {
      const price = (coin: string) => worthOf(state.prices, coin)[unit];
      // Debts reduce the value: own coins worth 100, bots' coins worth 80 and a debt of 30 make
      // 150. A swap account worth 50 then gives a total of 200.
      const trade =
        sumOf(Object.entries(manual), ([coin, { total }]) => total * price(coin)) +
        sumOf(held, ([coin, amount]) => amount * price(coin)) -
        sumOf(debts, ({ coin, principal }) => principal * price(coin));
      const finance = swap.total * price(swap.coin);
      return {
        [`trade_total_in_${unit}`]: decimalText(tidy(trade)),
        [`finance_total_in_${unit}`]: decimalText(tidy(finance)),
        [`total_in_${unit}`]: decimalText(tidy(trade + finance)),
      };
    };
    // The set lists a coin once even if the user and the bots both hold it. The swap coin needs a
    // price even when neither does.
    const coins = new Set([...Object.keys(manual), ...Object.keys(bots), swap.coin]);
    return answer({
      prices: priceTable(state.prices, coins),
      trade: {
        manual: { currencies: manual },
        bot_strategy: { currencies: bots },
        bot_strategy_loan: { debts },
      },
      finance: {
        swap: {
          currencies: {
            [swap.coin]: { free: swap.free, total: swap.total, unrealized_profit: 0 },
          },
          available_balance: swap.free,
        },
        cm_swap: { currencies: {} },
        arbitrage_strategy: { currencies: {} },
        deposit: { currencies: {} },
      },
      total: { ...totalsIn('usd'), ...totalsIn('btc') },
    });
  });
}
