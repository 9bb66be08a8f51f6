import type { TradeUiId } from './en';

/** The trading screens' texts in Spanish. */
// biome-ignore format: one row a line in every language, so that two can be read side by side
export const es: Partial<Record<TradeUiId, string>> = {
};

export default es;
