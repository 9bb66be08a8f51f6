/*
 * Builds the key of a list row from rank and symbol, for example 1-BTC, so coins with the same
 * symbol but different ranks stay apart.
 */
import type { CoinCapItem } from '../../markets/CoinCapItem';

export const coinKeyOf = ({ rank, symbol }: CoinCapItem) => `${rank}-${symbol}`;
