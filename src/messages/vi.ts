import type { AppMessageId } from './en';

/** The app's texts in Vietnamese. */
// biome-ignore format: one row a line in every language, so that two can be read side by side
export const vi: Partial<Record<AppMessageId, string>> = {
};

export default vi;
