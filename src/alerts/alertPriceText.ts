import type { Stn } from '@kestrelvane/ui_base';
import type { PriceAlert } from './alertService';

/** Writes an alert's price with all its decimals, or two alerts at similar prices would look alike. */
export const alertPriceText = (stn: Stn, { price }: PriceAlert): string => stn(price, 20, 2);
