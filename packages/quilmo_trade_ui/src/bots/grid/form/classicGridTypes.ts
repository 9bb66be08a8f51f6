import type { BaseTradingProps } from '../../create/BaseTradingProps';

/** The types of spot grids that borrow no coins. */
export type ClassicGridType = 'grid_v3' | 'grid_pro' | 'short_grid';

export interface ClassicGridProps extends BaseTradingProps {
  orderType: ClassicGridType;
}
