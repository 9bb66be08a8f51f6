/*
 * Reports the balances, transfers and deposit address of one exchange key, in the different shapes
 * of two hosts. Amounts come from the key's balances and its futures account, transfers from the
 * shared `state.movements`, and values from the current prices. Handlers for `tradeRPCHost` read
 * their input from a body, those for `walletApiHost` from the query.
 */
import { createHash } from 'node:crypto';
import { decimalText, sumOf, tidy } from '../core/amounts';
import { matchesFilter } from '../core/matchesFilter';
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { anything, filledText, record } from '../core/shapes';
import { expectAccepted } from '../exchangeRules';
import { availableBalance, futuresOf } from '../futures/account';
import { currenciesOf } from '../keys/balances';
import { symbolPrice, worthOf } from '../markets/prices';
import { priceTable, worthRecord } from '../markets/worthRecord';
import type { VaultKey } from '../state';
import { movementRecord } from './withdrawals';

const readExchange = record({ exchange: filledText });

export function walletAccount({ router, state }: Services): void {
  const signed = { access: 'signedAddress' } as const;
  const trading = { access: 'trading' } as const;

  // Balances keep the free and the used part apart, so the total is computed here: 1.5 free and
  // 0.5 used give a total of 2, of which 0.5 is frozen.
  const totals = ({ balances }: VaultKey) =>
    [...balances].map(
      ([coin, { free, used }]) => [coin, { total: tidy(free + used), frozen: used }] as const,
    );

  router.post('tradeRPCHost', '/broker/merge_balance', signed, ({ key, body }) => {
    expectAccepted(key, body(readExchange).exchange);
    return answer(Object.fromEntries(totals(key)));
  });
  router.post('tradeRPCHost', '/broker/get_balance', signed, ({ key, body }) => {
    expectAccepted(key, body(readExchange).exchange);
    const holdings = Object.fromEntries(
      totals(key).map(([coin, amounts]) => [
        coin,
        { ...amounts, ...worthRecord(state.prices, coin) },
      ]),
    );
    // `trade` and `manual` carry the same holdings, so adding them up would count each coin twice.
    return answer({ trade: holdings, fund: [], debt: {}, manual: holdings });
  });

  router.post('tradeRPCHost', '/broker/fill_fetch_record', signed, ({ key, body }) => {
    const query = body(record({ coin: anything, type: anything }));
    const movements = state.movements.filter(
      ({ keyId, currency, type }) =>
        keyId === key.id && matchesFilter(query.coin, currency) && matchesFilter(query.type, type),
    );
    // New withdrawals go to the end of `state.movements`, so reversing puts the latest first.
    // `fee` must follow the spread: it replaces the object that `movementRecord` returns with a
    // plain number.
    return answer(
      movements.toReversed().map((movement) => ({ ...movementRecord(state, movement), fee: 0 })),
    );
  });
  router.get('walletApiHost', '/transactions/', trading, ({ key, query }) => {
    // Movements store their type in lower case, so "WITHDRAW" has to become "withdraw" before the
    // comparison.
    const type = query.get('tx_type')?.toLowerCase();
    const movements = state.movements.filter(
      (movement) =>
        movement.keyId === key.id &&
        matchesFilter(query.get('code'), movement.currency) &&
        matchesFilter(type, movement.type),
    );
    return answer(movements.toReversed().map((movement) => movementRecord(state, movement)));
  });
  router.get('walletApiHost', '/deposit_address/', trading, ({ key, query }) => {
    const currency = query.get('code') ?? refuse(refusalCode.malformed, 'code must name a coin');
    // Deriving the address from the key and the coin keeps it the same on every call without
    // storing it. It consists of "local-" and the first 34 of 64 hex digits, so it has 40
    // characters.
    const hash = createHash('sha256').update(`${key.id} ${currency}`).digest('hex');
    return answer({ address: `local-${hash.slice(0, 34)}`, currency, tag: null });
  });
  router.get('walletApiHost', '/move_records/', trading, () => answer([]));

  for (const path of ['/balances/', '/balances_lite/'] as const) {
    router.get('walletApiHost', path, { access: 'wallet' }, ({ key }) => {
      const currencies = currenciesOf(key.balances);
      const futures = futuresOf(state, key);
      const free = availableBalance(futures, symbolPrice(state.prices));
      const coins = [...key.balances.keys()];
      // Multiplies each coin's total, free and used together, by its price: 2 coins at 100 dollars
      // and 50 at 1 dollar make 250. The futures wallet is added to this sum below as it stands,
      // so a wallet of 100 brings the overall total to 350.
      const dollars = sumOf(
        coins,
        (coin) => (currencies[coin]?.total ?? 0) * worthOf(state.prices, coin).usd,
      );
      return answer({
        prices: priceTable(state.prices, coins),
        fund: [],
        spot: { manual: { currencies }, strategy: { currencies: {} }, debt: { debts: [] } },
        swap: {
          currencies: { [futures.coin]: { free, total: futures.wallet } },
          available_balance: free,
          total_wallet_balance: futures.wallet,
        },
        total: {
          total_in_usd: decimalText(tidy(dollars + futures.wallet)),
          spot_total_in_usd: decimalText(tidy(dollars)),
          swap_total_in_usd: decimalText(futures.wallet),
          fund_total_in_usd: '0',
        },
      });
    });
  }
}
