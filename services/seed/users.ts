/**
 * Lists the demo's accounts with their exchange keys and balances, as plain data that `seedState`
 * turns into users and vault keys. Other seeds refer to these entries: bots find their key by
 * account and exchange, and manual orders go to one account by its name. Renaming an account or
 * removing a key therefore breaks those seeds or leaves them without effect.
 */
interface SeedKey {
  readonly exchange: string;
  readonly alias: string;
  readonly balances: Readonly<Record<string, number>>;
  /**
   * Gives the key the API key `REFUSED_API_KEY` instead of leaving it undefined.
   */
  readonly expired?: true;
}

interface SeedUser {
  /**
   * Also goes into the credentials and is the key of the favourites map, so it must be unique.
   */
  readonly id: string;
  readonly account: string;
  readonly password: string;
  readonly nickname: string;
  readonly rewardTokens: number;
  readonly keys: readonly SeedKey[];
}

/** The id of the first demo account, which has favourites and alarms. */
export const DEMO_USER = '100001';

/** Accounts of the demo; they exist only in the memory of this process. */
export const seedUsers: readonly SeedUser[] = [
  {
    id: DEMO_USER,
    account: 'demo@kestrelvane.example',
    password: 'kestrel-demo',
    nickname: 'Demo',
    rewardTokens: 1250,
    keys: [
      { exchange: 'kucoin', alias: '', balances: { USDT: 5200, BTC: 0.042, ETH: 1.35, SOL: 18 } },
      { exchange: 'okex', alias: 'Savings', balances: { USDT: 1800, BTC: 0.015, XRP: 950 } },
      { exchange: 'quilmo.v2', alias: '', balances: { USDT: 12500, BTC: 0.11, ETH: 2.4, BNB: 3 } },
    ],
  },
  {
    id: '100002',
    account: 'more@kestrelvane.example',
    password: 'kestrel-demo',
    nickname: 'Nadia',
    rewardTokens: 80,
    keys: [
      { exchange: 'binance', alias: '', balances: { USDT: 24000, BTC: 0.35, ETH: 6, ADA: 4200 } },
      { exchange: 'kucoin', alias: 'Bots', balances: { USDT: 9100, ETH: 2.2, DOT: 160 } },
      { exchange: 'quilmo.v2', alias: '', balances: { USDT: 18000, BTC: 0.2, ETH: 5, BNB: 8 } },
    ],
  },
  {
    id: '100003',
    account: 'expired@kestrelvane.example',
    password: 'kestrel-demo',
    nickname: 'Expired',
    rewardTokens: 0,
    keys: [{ exchange: 'indodax', alias: '', balances: { USDT: 500 }, expired: true }],
  },
];
