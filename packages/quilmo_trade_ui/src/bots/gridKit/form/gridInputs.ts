import { GRID_TREND, GRID_TYPE } from '@kestrelvane/trade_lib';
import type { EditSource } from '@kestrelvane/trade_processors';
import { asInput } from '../../create/asInput';
import type { CopiedGrid } from '../../create/BaseTradingProps';

/** What users can enter in the forms for grids. Each form has only some of these fields. */
export interface GridInputs {
  lowerPrice: string;
  upperPrice: string;
  count: string;
  invest: string;
  /**
   * The position of the slider for the investment: the fraction of the available balance, from 0 to
   * 1.
   */
  slider: number;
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

/**
 * These fields are emptied when a bot has been created. All others keep their values for the next
 * bot.
 */
export const EMPTY_INPUTS = {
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
  ...EMPTY_INPUTS,
  gridType: GRID_TYPE.arithmetic,
  slippage: '',
  useAllCoins: false,
  trend: GRID_TREND.long,
  leverage: 1,
};

/** Takes over the parameters of a grid that the user copies. The investment isn't one of them. */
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
