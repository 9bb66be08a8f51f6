import type { GRID_TREND } from '@kestrelvane/trade_lib';
import type { Ref } from 'react';
import { LoadingView } from '../../feedback/LoadingView';
import type { BaseTradingProps } from '../BaseTradingProps';

export interface GridTradingClassicManualHandle {
  setDefaultParams(upperPrice: string, lowerPrice: string, count: string): void;
}

export interface GridTradingClassicManualProps extends BaseTradingProps {
  ref?: Ref<GridTradingClassicManualHandle>;
  trend: GRID_TREND;
  /** The coin that the investment is given in, and its name on the screen. */
  earnCoin: string;
  earnCoinDisplay: string;
}

/** Every parameter of a classic spot grid, set by hand. */
export const GridTradingClassicManual = (_props: GridTradingClassicManualProps) => <LoadingView />;
