import type { ServicesState } from './state';

/** The current time for bots and orders. Tests can set this clock forward. */
export const simulatedNow = ({ skippedMs }: ServicesState): number => Date.now() + skippedMs;

/**
 * Converts a time of bots and orders for clients. Their clocks aren't set forward with ours, so the
 * skipped time is subtracted.
 */
export const shownTime = ({ skippedMs }: ServicesState, time: number): number => time - skippedMs;
