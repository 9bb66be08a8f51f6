import { heldByBots, worthOfFuturesBots } from '../bots/heldByBots';
import type { Balances } from '../coinBalances';
import { tidy } from '../core/amounts';
import { answer } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, record } from '../core/shapes';
import { expectAccepted } from '../exchangeRules';
import { availableBalance, futuresOf } from '../futures/account';
import { rateOf, symbolPrice } from '../markets/prices';
import { priceTable, worthRecord } from '../markets/worthRecord';
import type { ServicesState, VaultKey } from '../state';

/** Returns the free amount, the used amount and their sum for each coin. */
export const currenciesOf = (balances: Balances) =>
  Object.fromEntries(
    [...balances].map(([coin, { free, used }]) => [coin, { free, used, total: tidy(free + used) }]),
  );

/**
 * The balances of a key's spot account, including the coins of its bots without their debts. The
 * coins of bots count as used: they belong to the user, but can't be spent.
 */
function withBots(state: ServicesState, { id, balances }: VaultKey): Balances {
  const keyBalances: Balances = new Map(balances);
  const addUsed = (coin: string, amount: number) => {
    const { free, used } = keyBalances.get(coin) ?? { free: 0, used: 0 };
    keyBalances.set(coin, { free, used: tidy(used + amount) });
  };
  for (const [coin, { held, owed }] of heldByBots(state, id)) addUsed(coin, held - owed);

  // The bots may owe more of a coin than the account holds. No total may be negative: subtract the
  // missing value from the coins of which the bots hold the most.
  const dollars = (coin: string) => rateOf(state.prices, coin, 'USDT');
  let missing = 0;
  for (const [coin, { free, used }] of [...keyBalances]) {
    const debt = Math.max(0, -(free + used));
    addUsed(coin, debt);
    missing += debt * dollars(coin);
  }
  const usedCoins = [...keyBalances]
    .map(([coin, { used }]) => ({ coin, value: used * dollars(coin) }))
    .filter(({ value }) => value > 0)
    .sort((one, other) => other.value - one.value);
  for (const { coin, value } of usedCoins) {
    const covered = Math.min(missing, value);
    addUsed(coin, -covered / dollars(coin));
    missing -= covered;
  }
  return keyBalances;
}

/** The balance of a key's futures account, including the value of its bots. */
export function swapBalanceOf(state: ServicesState, key: VaultKey) {
  const account = futuresOf(state, key);
  return {
    coin: account.coin,
    free: availableBalance(account, symbolPrice(state.prices)),
    total: tidy(account.wallet + worthOfFuturesBots(state, key.id, account.coin)),
  };
}

/** Serves the balances of an API key, in both APIs of the operator: V2 and trade RPC. */
export function balances({ router, state }: Services): void {
  const signedPath = { access: 'signedPath' } as const;

  const swapOf = (key: VaultKey, nameOf: (coin: string) => string) => {
    const { coin, free, total } = swapBalanceOf(state, key);
    const amounts = { free, used: tidy(total - free), total };
    return { [nameOf(coin)]: { ...amounts, ...worthRecord(state.prices, coin) } };
  };

  router.get('publicApiHost', '/:exchange/spot/private/balance/', signedPath, (call) => {
    expectAccepted(call.key, call.parameter('exchange'));
    const keyBalances = withBots(state, call.key);
    const prices = priceTable(state.prices, keyBalances.keys());
    return answer({ currencies: currenciesOf(keyBalances), debt: {}, prices });
  });
  router.get('publicApiHost', '/:exchange/swap/private/balance/', signedPath, (call) => {
    expectAccepted(call.key, call.parameter('exchange'));
    // Add ".SWAP" to the name of each coin: clients remove this ending before they show the name.
    return answer({ currencies: swapOf(call.key, (coin) => `${coin}.SWAP`) });
  });

  router.post('tradeRPCHost', '/trades/get_balance', { access: 'signedAddress' }, (call) => {
    expectAccepted(call.key, call.body(record({ exchange: filledText })).exchange);
    const spot = Object.entries(currenciesOf(withBots(state, call.key))).map(([coin, amounts]) => [
      coin,
      { ...amounts, ...worthRecord(state.prices, coin) },
    ]);
    return answer({
      trade: { spot: Object.fromEntries(spot), swap: swapOf(call.key, (coin) => coin) },
    });
  });
}
