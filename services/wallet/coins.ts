/*
 * Describes the coins that can be deposited and withdrawn, and the terms of leveraged tokens. Two
 * tables supply the ids, and limits and fees are worked out for each from the coin's current
 * price. `coinOfChain` links a chain's id to the coin in an account's balances, which withdrawals
 * rely on too.
 */
import { answer, refusalCode, refuse } from '../core/reply';
import type { Services } from '../core/services';
import { filledText, record } from '../core/shapes';
import { coinOf } from '../markets/prices';

/**
 * The ids of coins that are transferred over a blockchain other than their own, such as USDT over
 * Tron.
 */
const chains: Readonly<Record<string, readonly [coin: string, protocol: string]>> = {
  USDTERC20: ['USDT', 'ERC20'],
  TUSDT: ['USDT', 'TRC20'],
  USDTBEP20: ['USDT', 'BEP20'],
  ETHBEP20: ['ETH', 'BEP20'],
  BSC: ['BNB', 'BEP20'],
};
/**
 * These ids have no entry in `chains`, so each serves as its own coin and protocol.
 */
const singleChain = ['BTC', 'ETH', 'BNB', 'XRP', 'SOL', 'LTC', 'DOGE', 'TRX'];

/** Returns the coin that an account receives for an id: USDT for "TUSDT". */
export const coinOfChain = (id: string): string => chains[id]?.[0] ?? id;

/** The fee of a withdrawal, in dollars. */
const FEE = 2;

export function walletCoins({ router, state }: Services): void {
  const open = { access: 'open' } as const;
  const readExchange = record({ exchange: filledText });

  const coinRecord = (id: string) => {
    // Dividing by this price turns dollar amounts into coins: at 2000, the fee of 2 becomes 0.001
    // and the maximum 250. A coin that isn't found counts as 1 dollar.
    const price = coinOf(state.prices, coinOfChain(id))?.anchor ?? 1;
    const range = (min: number) => ({
      min: min / price,
      max: 500_000 / price,
      daily: 1_000_000 / price,
    });
    return {
      currency: id,
      fee: FEE / price,
      limits: {
        deposit: range(1),
        withdraw: range(10),
        kyc: range(10),
        precision: { deposit: 8, withdraw: 8 },
      },
      info: { protocol: chains[id]?.[1] ?? id, withdrawPrecision: 8, tradeConfirmation: 3 },
      supportDeposit: true,
      supportWithdraw: true,
      no_reserve: false,
      maintain: false,
    };
  };
  for (const path of ['/broker/get_coins', '/broker/get_coins_v2'] as const) {
    router.post('tradeRPCHost', path, open, ({ body }) => {
      // Reading the body only checks it; the list is the same whatever the exchange.
      body(readExchange);
      return answer([...Object.keys(chains), ...singleChain].map(coinRecord));
    });
  }

  router.post(
    'tradeRPCHost',
    '/broker/leveraged_token',
    { access: 'open', commonParameters: false },
    ({ body }) => {
      const { base } = body(record({ exchange: filledText, base: filledText, quote: filledText }));
      const token =
        coinOf(state.prices, base) ?? refuse(refusalCode.malformed, `there is no token ${base}`);
      // Removes a digit and the M or P at the end to find the underlying coin: "BTC3P" gives
      // "BTC".
      const mark = coinOf(state.prices, base.replace(/\d[MP]$/, ''))?.price ?? 1;
      // For a token at 10 and a mark of 100, a name with P gives 30, so `perpetual` is 0.3 and
      // `usdt` -20. Otherwise they are -0.3 and 40. Either way, `perpetual` times `mark` plus
      // `usdt` equals the token's price.
      const contractValue = token.price * (base.endsWith('P') ? 3 : -3);
      return answer({
        mark,
        perpetual: contractValue / mark,
        usdt: token.price - contractValue,
        quota: 20_000,
        accountQuota: 5000,
      });
    },
  );
}
