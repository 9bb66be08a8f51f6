/*
 * Creates the cards for orders of the three borrowing grids, all alike.
 */
import { gridCard } from '../../gridKit/card/gridCard';

export const GridLoanOrderCard = gridCard();
export const GridLeverageOrderCard = gridCard();
export const GridLeverageShortOrderCard = gridCard();
