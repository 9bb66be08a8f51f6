import { shownTime, simulatedNow } from '../clock';
import { deposit, freeOf, withdraw } from '../coinBalances';
import { tidy } from '../core/amounts';
import { refusalCode, refuse } from '../core/reply';
import type { UserPushes } from '../core/userPushes';
import { availableBalance, changePosition, expectMargin, futuresOf } from '../futures/account';
import { rateOf, symbolPrice } from '../markets/prices';
import type { ServicesState, User } from '../state';
import { advanceBot, type Bot } from './bot';
import type { MarketSnapshot } from './ledger';
import { botRecord } from './record';
import type { Account, ClientClock } from './strategy';

export const snapshotOf = (state: ServicesState): MarketSnapshot => ({
  now: simulatedNow(state),
  price: (base, quote) => rateOf(state.prices, base, quote),
});

export const clientClockOf = (state: ServicesState): ClientClock => ({
  now: simulatedNow(state),
  clientTime: (time) => shownTime(state, time),
});

/**
 * Returns the spot account of an API key, for a bot. Coins that the bot returns after the key was
 * deleted are lost.
 */
export function spotAccount(state: ServicesState, keyId: string): Account {
  const balances = () => state.keys.find(({ id }) => id === keyId)?.balances ?? new Map();
  return {
    free: (coin) => freeOf(balances(), coin),
    withdraw: (coin, amount) => withdraw(balances(), coin, amount),
    deposit: (coin, amount) => deposit(balances(), coin, amount),
  };
}

export function futuresAccount(state: ServicesState, keyId: string): Account {
  const priceOf = symbolPrice(state.prices);
  const account = () => futuresOf(state, { id: keyId });
  return {
    free: (coin) => (coin === account().coin ? availableBalance(account(), priceOf) : 0),
    withdraw(coin, amount) {
      if (coin !== account().coin) refuse(refusalCode.malformed, `${coin} is no margin coin`);
      expectMargin(account(), amount, priceOf);
      account().wallet = tidy(account().wallet - amount);
    },
    deposit(coin, amount) {
      if (coin === account().coin) account().wallet = tidy(account().wallet + amount);
    },
    takeOver: (symbol, amount, price) => void changePosition(account(), symbol, amount, price),
  };
}

interface OwnBot {
  readonly userId: string;
  readonly id: string;
  readonly type?: string;
}

/** Returns a user's bot. Refuses the request when the user has no such bot. */
export function ownBot(state: ServicesState, { userId, id, type }: OwnBot): Bot {
  const bot = state.bots.find((each) => each.id === id && each.userId === userId);
  const isOtherType = type !== undefined && type !== bot?.type;
  if (!bot || isOtherType) refuse(refusalCode.malformed, `you have no ${type ?? 'bot'} ${id}`);
  return bot;
}

interface BotCall {
  readonly user: User;
  parameter(name: 'type' | 'id'): string;
}

/** The bot that a request names in its path. */
export const botOf = (state: ServicesState, { user, parameter }: BotCall): Bot =>
  ownBot(state, { userId: user.id, id: parameter('id'), type: parameter('type') });

export function notifyOwner(state: ServicesState, pushes: UserPushes, bot: Bot): void {
  pushes.send(bot.userId, 'kv_order', botRecord(bot, clientClockOf(state)));
}

/** Advances every bot by one second, and pushes the changed ones to their owners. */
export function advanceBots(state: ServicesState, pushes: UserPushes): void {
  const snapshot = snapshotOf(state);
  for (const bot of state.bots) if (advanceBot(bot, snapshot)) notifyOwner(state, pushes, bot);
}
