import type { TradeUiId } from './en';

/** The trading screens' texts in French. */
// biome-ignore format: one row a line in every language, so that two can be read side by side
export const fr: Partial<Record<TradeUiId, string>> = {
};

export default fr;
