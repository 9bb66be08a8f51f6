import { useTheme } from '@kestrelvane/ui_base';
import type { OrderSize } from './moneyFlowData';

type Shades = Readonly<Record<OrderSize, string>>;

const green: Shades = { big: '#009E8B', normal: '#00B09B', small: '#00C7AF' };
const red: Shades = { big: '#DB3553', normal: '#F04866', small: '#FF6F89' };

/**
 * Colours for the money that flows into and out of a coin. Inflow has the colour of rising prices:
 * green, or red if the user has swapped the colours.
 */
export const useFlowColours = (): { inflow: Shades; outflow: Shades } =>
  useTheme().reversed ? { inflow: red, outflow: green } : { inflow: green, outflow: red };
