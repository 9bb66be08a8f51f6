import { GRID_TYPE } from '@kestrelvane/trade_lib';
import { LocalStorageKeys, LocalStorageTool } from '../../../kit/host/LocalStorageTool';
import { useRestoreChoice } from '../../../kit/host/useRestoreChoice';
import type { BaseTradingProps, CopiedOrder } from '../../create/BaseTradingProps';
import { useBotInputs } from '../../create/useBotInputs';
import { DEFAULT_INPUTS, EMPTY_INPUTS, type GridInputs } from './gridInputs';

const { GridProGirdType } = LocalStorageKeys;

type Form = Pick<BaseTradingProps, 'symbol' | 'tradeAPI' | 'exchangeOrder'>;

/** Reads the inputs from a bot that the user copies. Undefined if the bot is of another type. */
type CopyInputs = (order: CopiedOrder, inputs: GridInputs) => Partial<GridInputs> | undefined;

interface GridInputOptions {
  copy?: CopyInputs;
  /**
   * Replaces the present inputs when a bot has been created, and when the user changes to another
   * pair or API key.
   */
  emptyInputs?: Partial<GridInputs>;
}

const isGridType = (text: string | undefined): text is GRID_TYPE =>
  text === GRID_TYPE.arithmetic || text === GRID_TYPE.geometric;

/**
 * Holds what the user enters in a grid form. Another pair or API key empties the fields, and a bot
 * that the user copies fills them.
 */
export const useGridInputs = (
  { symbol, tradeAPI, exchangeOrder }: Form,
  { copy = () => undefined, emptyInputs = EMPTY_INPUTS }: GridInputOptions = {},
) => {
  const [inputs, change] = useBotInputs<GridInputs>(
    { pair: symbol.symbol, tradeAPI, exchangeOrder },
    { createInputs: (last = DEFAULT_INPUTS) => ({ ...last, ...emptyInputs }), copyInputs: copy },
  );

  useRestoreChoice(
    GridProGirdType,
    (text) => {
      if (isGridType(text)) change({ gridType: text });
    },
    !exchangeOrder,
  );

  return {
    inputs,
    change,
    clear: () => change(emptyInputs),
    /** Changes the grid type, and saves it on the device for the next grid. */
    setGridType: (gridType: GRID_TYPE) => {
      LocalStorageTool.set(GridProGirdType, gridType);
      change({ gridType });
    },
  };
};
