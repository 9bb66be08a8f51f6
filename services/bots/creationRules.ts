/*
 * Decides whether a user may create one more bot on a pair. `checkCreation` takes the caller's
 * country, the prices, the pair states and the existing bots from the shared state, and tests them
 * in a fixed order: listing, country, pair state, number of bots. The first rule that fails ends
 * the call with its refusal, so the order decides which code the client sees. Some codes depend on
 * the path family, others are the same for all paths.
 */
import { refuse } from '../core/reply';
import { CLOSED_COUNTRY, isLeveragedToken, OPERATOR } from '../exchangeRules';
import { findMarket } from '../markets/prices';
import { PAIR_STATE, type ServicesState } from '../state';
import { isNewerGrid } from './botTypes';
import { type PathFamily, refusal, refusalByPath } from './refusals';

const MAX_BOTS_PER_KEY = 10;
const MAX_BOTS_PER_USER = 30;

const futuresTypes = ['future_grid', 'fsa', 'cm_fsa'];

interface NewBot {
  readonly userId: string;
  readonly keyId: string;
  readonly type: string;
  readonly exchange: string;
  readonly base: string;
  readonly quote: string;
  /** Whether the user has confirmed the warning that the pair is under maintenance. */
  readonly ignoreState: boolean;
}

/** Refuses a bot that this user can't create on this pair, whatever the bot's parameters are. */
export function checkCreation(state: ServicesState, path: PathFamily, bot: NewBot): void {
  const { type, exchange, base, quote } = bot;
  const country = state.callerCountry;
  const codes = refusalByPath[path];
  const isBasket = type === 'smart_rebalance';
  // A basket skips this lookup, but the checks below still apply to it.
  if (!isBasket && !findMarket(state.prices, exchange, base, quote)) {
    refuse(refusal.unlistedPair, `${exchange} doesn't list ${base}/${quote}`);
  }
  if (country === CLOSED_COUNTRY) {
    const details = { base, quote, country };
    if (isLeveragedToken(base)) refuse(codes.tokenCountry, 'not in this country', details);
    if (futuresTypes.includes(type)) refuse(codes.botCountry, 'not in this country', details);
  }
  // The key has no exchange in it, so a closed pair is closed on every exchange.
  const pairState = state.pairStates.get(`${base}/${quote}`);
  if (pairState === PAIR_STATE.closed)
    refuse(codes.forbidden, 'the pair is closed', { base, quote });
  if (pairState === PAIR_STATE.warned && isNewerGrid(type) && !bot.ignoreState) {
    refuse(codes.maintained, 'market making on this pair is suspended', { base, quote });
  }

  const running = state.bots.filter(
    ({ userId, stage }) => userId === bot.userId && stage !== 'ended',
  );
  // The new bot isn't in the list yet: with 30 running bots, the 31st is refused.
  if (running.length >= MAX_BOTS_PER_USER) refuse(refusal.tooManyBotsOfUser, 'too many bots');
  const runningOnKey = running.filter(({ keyId }) => keyId === bot.keyId);
  // Bots on the operator's own exchange are exempt from the limit per key, but still count towards
  // the limit per user.
  if (exchange !== OPERATOR && runningOnKey.length >= MAX_BOTS_PER_KEY) {
    refuse(isNewerGrid(type) ? refusal.tooManyGrids : refusal.tooManyBots, 'too many bots');
  }
}
