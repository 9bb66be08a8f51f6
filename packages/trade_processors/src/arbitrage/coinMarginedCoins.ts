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

/**
 * A stablecoin. The swap market quotes coin-margined swaps in "USD", whichever stablecoin the user
 * invests.
 */
const stablecoin = (name: string): CM_FSACoin => ({
  spotCoin: name,
  swapCoin: 'USD',
  displayName: name,
});

export const CM_FSASupportCoins: readonly CM_FSACoin[] = ['BTC', 'ETH', 'BNB'].map(coin);

/** The stablecoins that users can invest in a bot. */
export const CM_FSASupportQuotes: readonly CM_FSACoin[] = ['USDT', 'BUSD', 'USDC'].map(stablecoin);

/** The minimum investment of a bot that trades this coin, in the invested stablecoin. */
export const CM_FSAMinInvest = ({ spotCoin }: CM_FSACoin): number =>
  spotCoin === 'BTC' ? 200 : 20;

export const CM_FSA_coinToDisplay = (name: string): string =>
  name.endsWith(SWAP_SUFFIX) ? name.slice(0, -SWAP_SUFFIX.length) : name;
