import type { TradeUiId } from './en';

/** The trading screens' texts in German. */
// biome-ignore format: one row a line in every language, so that two can be read side by side
export const de: Partial<Record<TradeUiId, string>> = {
};

export default de;
