import { gridCard } from '../../gridKit/card/gridCard';

export const GridLoanOrderCard = gridCard({ isBorrowing: true });
export const GridLeverageOrderCard = gridCard({ isBorrowing: true });
export const GridLeverageShortOrderCard = gridCard({ isBorrowing: true });
