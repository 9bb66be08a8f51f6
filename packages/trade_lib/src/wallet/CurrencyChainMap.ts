interface CoinOnChain {
  coinName: string;
  chain: string;
}

/**
 * The coin and the chain for which each id stands. Coins that exist on several chains have an id
 * for each chain.
 */
export const CurrencyChainMap: Readonly<Record<string, CoinOnChain>> = {
  USDT: { coinName: 'USDT', chain: 'OMNI' },
  USDTERC20: { coinName: 'USDT', chain: 'ERC20' },
  TUSDT: { coinName: 'USDT', chain: 'TRC20' },
  DAIERC20: { coinName: 'DAI', chain: 'ERC20' },
  USDTBEP20: { coinName: 'USDT', chain: 'BEP20(BSC)' },
  HUSDT: { coinName: 'USDT', chain: 'HECO' },
  BUSD: { coinName: 'BUSD', chain: 'ERC20' },
  BUSDBEP20: { coinName: 'BUSD', chain: 'BEP20(BSC)' },
  ETH: { coinName: 'ETH', chain: 'ERC20' },
  ETHBEP20: { coinName: 'ETH', chain: 'BEP20(BSC)' },
  BNB: { coinName: 'BNB', chain: 'BEP2' },
  BSC: { coinName: 'BNB', chain: 'BEP20(BSC)' },
};

/** Lists the chains of each coin, with the coin's id on each chain. */
export function getCurrencyChainSupportDW(): Record<string, { currency: string; chain: string }[]> {
  const chains: Record<string, { currency: string; chain: string }[]> = {};
  for (const [currency, { coinName, chain }] of Object.entries(CurrencyChainMap)) {
    const chainsOfCoin = chains[coinName] ?? [];
    chainsOfCoin.push({ currency, chain });
    chains[coinName] = chainsOfCoin;
  }
  return chains;
}
