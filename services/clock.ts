import type { ServicesState } from './state';

/** The clock of bots and orders, which tests can set forward. */
export const simulatedNow = ({ skippedMs }: ServicesState): number => Date.now() + skippedMs;

/** The time that clients are sent. Their clocks aren't set forward, so past events look older. */
export const shownTime = ({ skippedMs }: ServicesState, time: number): number => time - skippedMs;
