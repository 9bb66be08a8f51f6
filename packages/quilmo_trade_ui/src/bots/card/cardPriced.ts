import { createContext } from 'react';

/** Whether the holdings of the card's bot can be valued: no worth is better than a wrong one. */
export const CardPricedContext = createContext(true);

/** Stands for a figure that nobody knows yet. */
export const UNKNOWN_FIGURE = '--';
