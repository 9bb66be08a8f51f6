/** The names of a coin on the spot exchange, on the swap market and on the screen. */
export interface CM_FSACoin {
  spotCoin: string;
  swapCoin: string;
  displayName: string;
}

const SWAP_SUFFIX = '.CMSWAP';

const coin = (name: string): CM_FSACoin => ({
  spotCoin: name,
  swapCoin: name + SWAP_SUFFIX,
  displayName: name,
});

/** Stablecoins are all settled in "USD". */
const stablecoin = (name: string): CM_FSACoin => ({
  spotCoin: name,
  swapCoin: 'USD',
  displayName: name,
});

export const CM_FSASupportCoins: readonly CM_FSACoin[] = ['BTC', 'ETH', 'BNB'].map(coin);

/** The coins that can be invested. */
export const CM_FSASupportQuotes: readonly CM_FSACoin[] = ['USDT', 'BUSD', 'USDC'].map(stablecoin);

/** The minimum investment for a base coin, in the invested stablecoin. */
export const CM_FSAMinInvest = ({ spotCoin }: CM_FSACoin): number =>
  spotCoin === 'BTC' ? 200 : 20;

export const CM_FSA_coinToDisplay = (name: string): string =>
  name.endsWith(SWAP_SUFFIX) ? name.slice(0, -SWAP_SUFFIX.length) : name;
