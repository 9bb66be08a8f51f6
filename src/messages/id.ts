import type { AppMessageId } from './en';

/** The app's texts in Indonesian. */
// biome-ignore format: one row a line in every language, so that two can be read side by side
export const id: Partial<Record<AppMessageId, string>> = {
};

export default id;
