import type { AppMessageId } from './en';

/** The app's texts in Korean. */
// biome-ignore format: one row a line in every language, so that two can be read side by side
export const ko: Partial<Record<AppMessageId, string>> = {
};

export default ko;
