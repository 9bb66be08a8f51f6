import { createContext } from 'react';

/**
 * Whether all prices are known that the value of the card's bot depends on. If not, the card shows
 * no value instead of a wrong one.
 */
export const CardPricedContext = createContext(true);

export const UNKNOWN_FIGURE = '--';
