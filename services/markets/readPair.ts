import { filledText, record } from '../core/shapes';

/** Reads an exchange and one of its pairs. */
export const readPair = record({ exchange: filledText, base: filledText, quote: filledText });
