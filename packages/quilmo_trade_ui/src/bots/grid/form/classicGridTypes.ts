import type { BaseTradingProps } from '../../create/BaseTradingProps';

/** The grids that invest the user's own coins. */
export type ClassicGridType = 'grid_v3' | 'grid_pro' | 'short_grid';

export interface ClassicGridProps extends BaseTradingProps {
  orderType: ClassicGridType;
}
