import type { CoinCapItem } from './CoinCapItem';

export const coinKeyOf = ({ rank, symbol }: CoinCapItem) => `${rank}-${symbol}`;
