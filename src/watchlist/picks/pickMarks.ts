import type { FullBalance } from '@kestrelvane/trade_lib';

interface Pair {
  exchange?: string;
  base: string;
  quote: string;
}

/** The part of a `KeyBalance` from which the balance marks of favourite pairs are computed. */
export interface ExchangeBalance {
  keyInfo: { exchange: string };
  balance?: Pick<FullBalance, 'trade'>;
}

const coinKey = (exchange: string, coin: string) => `${exchange}-${coin}`;

export const pairKey = ({ exchange, base, quote }: Pair) => `${exchange}-${base}/${quote}`;

const heldCoins = (balances: readonly ExchangeBalance[]): Set<string> =>
  new Set(
    balances.flatMap(({ keyInfo, balance }) =>
      (balance?.trade ?? [])
        .filter((row) => row.balance > 0)
        .map(({ currency }) => coinKey(keyInfo.exchange, currency)),
    ),
  );

/**
 * Returns a function that says whether the user has a balance, bot or alert for a pair. Sets make
 * each lookup fast, since prices cause many of them.
 */
export function createPickMarks(
  balances: readonly ExchangeBalance[],
  bots: readonly Pair[] | undefined,
  alerts: readonly Pair[] | undefined,
) {
  const coins = heldCoins(balances);
  const botPairs = new Set(bots?.map(pairKey));
  const alertPairs = new Set(alerts?.map(pairKey));
  return (pair: Pair & { exchange: string }) => ({
    haveBalance: coins.has(coinKey(pair.exchange, pair.base)),
    haveBot: botPairs.has(pairKey(pair)),
    haveAlert: alertPairs.has(pairKey(pair)),
  });
}
