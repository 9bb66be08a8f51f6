import { findUser } from '../account/users';
import { advanceBot, type Bot, beginClosing } from '../bots/bot';
import { creationPathOf } from '../bots/botTypes';
import { createBot, readBot } from '../bots/create';
import type { MarketSnapshot } from '../bots/ledger';
import { pastBotRate } from '../markets/pastBotRate';
import type { Prices } from '../markets/prices';
import type { ServicesState } from '../state';
import { type SeedBot, seedBotTable } from './bots';

const HOUR = 3_600_000;

/** The number of price steps in the simulated past of a bot. Stopped bots need fewer. */
const PRICE_STEPS = { running: 160, stopped: 60 };

/**
 * The number of seconds in which every bot has started or stopped: each of its steps lasts one
 * second.
 */
const SECONDS_TO_START = 12;

/** The time and the prices `age` milliseconds before `present`. */
const pastSnapshot = (prices: Prices, present: number, age: number): MarketSnapshot => ({
  now: present - age,
  price: (base, quote) => pastBotRate(prices, base, quote, age),
});

function replayPast(state: ServicesState, bot: Bot, present: number, seed: SeedBot): void {
  const startAge = seed.ageHours * HOUR;
  const endAge = (seed.stoppedHoursAgo ?? 0) * HOUR;
  const advanceAt = (age: number) => advanceBot(bot, pastSnapshot(state.prices, present, age));
  for (let second = 1; second <= SECONDS_TO_START; second += 1) advanceAt(startAge - second * 1000);
  const priceSteps =
    seed.priceSteps ??
    (seed.stoppedHoursAgo === undefined ? PRICE_STEPS.running : PRICE_STEPS.stopped);
  for (let step = 1; step <= priceSteps; step += 1) {
    advanceAt(startAge - ((startAge - endAge) * step) / priceSteps);
  }
  if (seed.stoppedHoursAgo === undefined || bot.stage === 'ended') return;
  const { reason = 'user_cancel', canRetry } = seed;
  beginClosing(bot, { reason, convert: false, ...(canRetry ? { canRetry } : {}) });
  for (let second = 1; second <= SECONDS_TO_START; second += 1) advanceAt(endAge - second * 1000);
}

/**
 * Creates the demo's bots in the past and runs them through simulated prices up to now, so that
 * their orders, figures and charts agree.
 */
export function seedBots(state: ServicesState, table = seedBotTable): void {
  const present = Date.now();
  const accounts = state.keys.map(({ balances }) => ({ balances, listedBalances: [...balances] }));
  const wallets = [...state.futures.values()].map((account) => ({
    account,
    listedWallet: account.wallet,
  }));
  // Give each account nearly unlimited balances while the bots start, and restore the listed ones
  // at the end. The seed lists today's balances, from which the investments are already subtracted.
  for (const { balances } of accounts) {
    for (const coin of state.prices.coins.keys()) balances.set(coin, { free: 1e9, used: 0 });
  }
  for (const { account } of wallets) account.wallet = 1e9;

  for (const seed of table) {
    const { exchange, type, base } = seed;
    const user = findUser(state, seed.account);
    const key = state.keys.find((each) => each.userId === user?.id && each.exchange === exchange);
    const path = creationPathOf(type);
    if (!user || !key || !path) throw new Error(`no key or call for the seeded ${type} ${base}`);
    const snapshot = pastSnapshot(state.prices, present, seed.ageHours * HOUR);
    const request = readBot(
      {
        key_id: key.id,
        exchange,
        base,
        quote: 'USDT',
        kv_order_type: type,
        kv_order_data: seed.data(snapshot.price(base === '_' ? 'BTC' : base, 'USDT')),
      },
      'body',
    );
    const bot = createBot(state, { path, request, userId: user.id, snapshot });
    replayPast(state, bot, present, seed);
  }

  for (const { balances, listedBalances } of accounts) {
    balances.clear();
    for (const [coin, amounts] of listedBalances) balances.set(coin, amounts);
  }
  for (const { account, listedWallet } of wallets) account.wallet = listedWallet;
}
