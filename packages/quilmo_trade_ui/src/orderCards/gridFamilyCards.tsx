import type { OrderCardProps } from '../orderList/OrderCardProps';

const card = () => (_props: OrderCardProps) => null;

/** The cards of the grid bots that share one layout. */
export const GridV3OrderCard = card();
export const GridProOrderCard = card();
export const GridShortOrderCard = card();
export const GridLoanOrderCard = card();
export const GridLeverageOrderCard = card();
export const GridLeverageShortOrderCard = card();
