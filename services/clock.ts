import type { ServicesState } from './state';

/**
 * Bots and orders live by this clock, which a test can push forward. Clients never see that:
 * times go out as if the present were now, so what happened before a push looks older after it.
 */
export const present = ({ skipped }: ServicesState): number => Date.now() + skipped;

export const shownTime = ({ skipped }: ServicesState, time: number): number => time - skipped;
