import type { OrderCardProps } from '../orderList/OrderCardProps';

/** The card of a classic grid bot. */
export const GridClassicOrderCard = (_props: OrderCardProps) => null;
