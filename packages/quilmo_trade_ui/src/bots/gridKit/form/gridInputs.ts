import { GRID_TREND, GRID_TYPE } from '@kestrelvane/trade_lib';
import type { EditSource } from '@kestrelvane/trade_processors';
import { asInput } from '../../create/asInput';
import type { CopiedGrid } from '../../create/BaseTradingProps';

/** The inputs of all grid forms. Each form uses only some of them. */
export interface GridInputs {
  lowerPrice: string;
  upperPrice: string;
  count: string;
  invest: string;
  /** The position of the slider: the fraction of the available balance to invest, from 0 to 1. */
  slider: number;
  /** The control that the user changed last, text field or slider, decides the investment. */
  source: EditSource;
  triggerPrice: string;
  stopLoss: string;
  takeProfit: string;
  gridType: GRID_TYPE;
  slippage: string;
  /** Whether the bot invests both coins of the pair. */
  useAllCoins: boolean;
  trend: GRID_TREND;
  leverage: number;
}

/** The inputs that are emptied after a creation. All others stay for the next bot. */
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

/** The inputs that a copied grid brings: all but the investment and the slippage limit. */
export const copiedInputs = (grid: CopiedGrid): Partial<GridInputs> => ({
  lowerPrice: asInput(grid.low),
  upperPrice: asInput(grid.high),
  count: asInput(grid.number),
  stopLoss: asInput(grid.stop),
  takeProfit: asInput(grid.trailing),
  triggerPrice: grid.isConditionAndNotTriggered ? asInput(grid.condition) : '',
  ...(grid.gridType && { gridType: grid.gridType }),
  ...(grid.leverage && { leverage: grid.leverage }),
});
