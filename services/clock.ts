import type { ServicesState } from './state';

/**
 * Bots and orders live by this clock, which a test can push forward. Clients never see that:
 * times go out as if the present were now, so what happened before a push looks older after it.
 */
export const simulatedNow = ({ skippedMs }: ServicesState): number => Date.now() + skippedMs;

export const shownTime = ({ skippedMs }: ServicesState, time: number): number => time - skippedMs;
