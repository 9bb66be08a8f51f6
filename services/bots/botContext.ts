/*
 * Connects bots to the state of the services: it gives them the time and prices, finds the bot
 * that a request means, and pushes changed bots to their owners. `advanceBots` drives the
 * simulation, since one call moves each bot on by a second and notifies its owner at once if
 * something changed.
 */
import type { User } from '../account/accountState';
import { shownTime, simulatedNow } from '../clock';
import { refusalCode, refuse } from '../core/reply';
import type { UserPushes } from '../core/userPushes';
import { rateOf } from '../markets/prices';
import type { ServicesState } from '../state';
import { advanceBot, type Bot } from './bot';
import type { MarketSnapshot } from './ledger';
import { botRecord } from './record';
import type { ClientClock } from './strategy';

/**
 * Only `now` is fixed when the snapshot is made. `price` reads `state.prices` at each call.
 */
export const snapshotOf = (state: ServicesState): MarketSnapshot => ({
  now: simulatedNow(state),
  price: (base, quote) => rateOf(state.prices, base, quote),
});

export const clientClockOf = (state: ServicesState): ClientClock => ({
  now: simulatedNow(state),
  clientTime: (time) => shownTime(state, time),
});

interface OwnBot {
  readonly userId: string;
  readonly id: string;
  readonly type?: string;
}

/** Returns a user's bot. Refuses the request when the user has no such bot. */
export function ownBot(state: ServicesState, { userId, id, type }: OwnBot): Bot {
  // A bot of another user, an unknown id and a wrong type all end in the same kind of refusal, so
  // the reply doesn't reveal that somebody else's bot exists.
  const bot = state.bots.find((each) => each.id === id && each.userId === userId);
  const isOtherType = type !== undefined && type !== bot?.type;
  if (!bot || isOtherType) refuse(refusalCode.malformed, `you have no ${type ?? 'bot'} ${id}`);
  return bot;
}

interface BotCall {
  readonly user: User;
  /**
   * `botOf` takes this method off the call by destructuring, so it has to work without `this`.
   */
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
  // All bots share this snapshot, so they act at the same `now`.
  const snapshot = snapshotOf(state);
  for (const bot of state.bots) if (advanceBot(bot, snapshot)) notifyOwner(state, pushes, bot);
}
