import { currenciesOf } from '../balances';
import { decimalText, sumOf, tidy } from '../core/amounts';
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { available } from '../futures/account';
import { symbolPrice, worthOf } from '../prices';
import type { ServicesState, VaultKey } from '../state';
import { priceTable } from '../worthRecord';

/** What the running bots of a key hold and owe together. */
function botAccounts({ bots }: ServicesState, { id: keyId }: VaultKey) {
  const running = bots.filter((bot) => bot.keyId === keyId && bot.stage !== 'ended');
  const coins = new Set(running.flatMap(({ books }) => [...books.holdings.keys()]));
  const held = [...coins].map(
    (coin) => [coin, tidy(sumOf(running, ({ books }) => books.held(coin)))] as const,
  );
  return {
    held: held.filter(([, amount]) => amount > 0),
    debts: [...coins]
      .map((coin) => ({ coin, principal: tidy(sumOf(running, ({ books }) => books.owed(coin))) }))
      .filter(({ principal }) => principal > 0)
      .map((debt) => ({ ...debt, interest: 0 })),
  };
}

/** Every account of a key in one answer, with its worth. */
export function walletFullBalance({ calls, state }: Services): void {
  calls.get('walletApiHost', '/balances_full/', { access: 'wallet' }, ({ key }) => {
    if (!key) return refuse(refusalCode.tradingTokenRefused, 'a trading token is missing');
    const { held, debts } = botAccounts(state, key);
    const manual = currenciesOf(key.balances);
    const bots = Object.fromEntries(
      held.map(([coin, total]) => [coin, { free: total, used: 0, total }]),
    );
    const futures = state.futures.get(key.id);
    const free = futures ? available(futures, symbolPrice(state.prices)) : 0;
    const coins = new Set([...Object.keys(manual), ...Object.keys(bots)]);

    const totalsIn = (unit: 'usd' | 'btc') => {
      const price = (coin: string) => worthOf(state.prices, coin)[unit];
      const trade =
        sumOf(Object.entries(manual), ([coin, { total }]) => total * price(coin)) +
        sumOf(held, ([coin, amount]) => amount * price(coin)) -
        sumOf(debts, ({ coin, principal }) => principal * price(coin));
      const finance = futures ? futures.wallet * price(futures.coin) : 0;
      return {
        [`trade_total_in_${unit}`]: decimalText(tidy(trade)),
        [`finance_total_in_${unit}`]: decimalText(tidy(finance)),
        [`total_in_${unit}`]: decimalText(tidy(trade + finance)),
      };
    };
    return answer({
      prices: priceTable(state.prices, futures ? coins.add(futures.coin) : coins),
      trade: {
        manual: { currencies: manual },
        bot_strategy: { currencies: bots },
        bot_strategy_loan: { debts },
      },
      finance: {
        swap: {
          currencies: futures
            ? { [futures.coin]: { free, total: futures.wallet, unrealized_profit: 0 } }
            : {},
          available_balance: free,
        },
        cm_swap: { currencies: {} },
        arbitrage_strategy: { currencies: {} },
        deposit: { currencies: {} },
      },
      total: { ...totalsIn('usd'), ...totalsIn('btc') },
    });
  });
}
