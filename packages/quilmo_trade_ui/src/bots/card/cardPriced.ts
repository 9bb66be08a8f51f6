import { createContext } from 'react';

/**
 * Whether the coins of the card's bot can be valued. Otherwise the card shows no value instead of a
 * wrong one.
 */
export const CardPricedContext = createContext(true);

/** The text that is shown instead of a value that isn't known yet. */
export const UNKNOWN_FIGURE = '--';
