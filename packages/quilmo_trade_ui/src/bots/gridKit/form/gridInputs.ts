import { GRID_TREND, GRID_TYPE } from '@kestrelvane/trade_lib';
import type { EditSource } from '@kestrelvane/trade_processors';
import type { CopiedGrid } from '../../create/BaseTradingProps';
import { typedFigure } from '../../create/typedFigure';

/** What the user has typed and chosen. Each form offers some of the choices at the end. */
export interface GridInputs {
  lowerPrice: string;
  upperPrice: string;
  count: string;
  invest: string;
  /** The part of what is available, from 0 to 1. */
  slider: number;
  /** Which of the two was touched last: it decides the investment. */
  source: EditSource;
  triggerPrice: string;
  stopLoss: string;
  takeProfit: string;
  gridType: GRID_TYPE;
  slippage: string;
  /** Invests the pair's coin too. */
  useAllCoins: boolean;
  trend: GRID_TREND;
  leverage: number;
}

/** What belongs to one bot; the other choices stay for the next. */
export const NO_FIGURES = {
  lowerPrice: '',
  upperPrice: '',
  count: '',
  invest: '',
  slider: 0,
  source: 'text',
  triggerPrice: '',
  stopLoss: '',
  takeProfit: '',
} as const satisfies Partial<GridInputs>;

export const DEFAULT_INPUTS: GridInputs = {
  ...NO_FIGURES,
  gridType: GRID_TYPE.arithmetic,
  slippage: '',
  useAllCoins: false,
  trend: GRID_TREND.long,
  leverage: 1,
};

/** The parameters of a copied grid. Investment and slippage limit are the user's own. */
export const copiedInputs = (grid: CopiedGrid): Partial<GridInputs> => ({
  lowerPrice: typedFigure(grid.low),
  upperPrice: typedFigure(grid.high),
  count: typedFigure(grid.number),
  stopLoss: typedFigure(grid.stop),
  takeProfit: typedFigure(grid.trailing),
  triggerPrice: grid.isConditionAndNotTriggered ? typedFigure(grid.condition) : '',
  ...(grid.gridType && { gridType: grid.gridType }),
  ...(grid.leverage && { leverage: grid.leverage }),
});
