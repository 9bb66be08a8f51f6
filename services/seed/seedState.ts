/*
 * Assembles the complete state of the services from the seed tables. A plain object with prices,
 * accounts, keys and empty collections comes first, and the three seeding functions then change it
 * in place. Their order matters, since later ones read what earlier ones stored.
 */
import { type AccountState, newUser } from '../account/accountState';
import { credentialsOf } from '../account/passwordProof';
import { REFUSED_API_KEY } from '../exchangeRules';
import { newVaultKey } from '../keys/newVaultKey';
import { PAIR_STATE, type ServicesState } from '../state';
import { seedAlarms, seedFavourites } from './favourites';
import { seedOrders } from './orders';
import { seedPrices } from './prices';
import { seedPromotions } from './promotions';
import { seedBots } from './seedBots';
import { DEMO_USER, seedUsers } from './users';

/**
 * The credentials are derived from both the id and the password, so changing a seeded id changes
 * them, too.
 */
const seedAccounts = (): AccountState => ({
  users: seedUsers.map(({ id, account, password, nickname, rewardTokens }) => ({
    ...newUser(id, account, credentialsOf(id, password), nickname),
    rewardTokens,
  })),
  accountTokens: new Map(),
  operations: new Map(),
  codeGrants: new Map(),
  codes: [],
  profilePictures: new Map(),
  callerCountry: 'US',
});

/** Creates the state that the services have at their start and after a reset. */
export function seedState(): ServicesState {
  const state: ServicesState = {
    prices: seedPrices(),
    tickerStorm: undefined,
    unquotedPairs: new Set(),
    ...seedAccounts(),
    keys: seedUsers.flatMap(({ id: userId, keys }) =>
      keys.map(({ exchange, alias, balances, expired }) =>
        newVaultKey({
          userId,
          exchange,
          balances,
          alias,
          apiKey: expired ? REFUSED_API_KEY : undefined,
        }),
      ),
    ),
    tradingTokens: new Map(),
    favourites: new Map([[DEMO_USER, seedFavourites]]),
    devices: new Map(),
    alarms: [],
    notifications: [],
    legacyAlarms: [],
    adConfig: seedPromotions,
    skippedMs: 0,
    lastId: 7_300_000,
    bots: [],
    injectedBots: [],
    spotOrders: [],
    futures: new Map(),
    movements: [],
    pairStates: new Map([
      ['ZEC/USDT', PAIR_STATE.warned],
      ['DASH/USDT', PAIR_STATE.closed],
    ]),
    insured: new Set(),
    screenshots: new Map(),
    reports: [],
  };
  // Needs `state.prices`, because alarm prices are multiples of the current ones.
  seedAlarms(state);
  seedOrders(state);
  // Must follow `seedOrders`, which opens the futures accounts: `seedBots` raises their wallets
  // while the bots start and then restores them.
  seedBots(state);
  return state;
}
