import { GRID_TYPE } from '@kestrelvane/trade_lib';
import { LocalStorageKeys, LocalStorageTool } from '../../../kit/host/LocalStorageTool';
import { useRemembered } from '../../../kit/host/useRemembered';
import type { BaseTradingProps, CopiedOrder } from '../../create/BaseTradingProps';
import { useBotInputs } from '../../create/useBotInputs';
import { DEFAULT_INPUTS, type GridInputs, NO_FIGURES } from './gridInputs';

const { GridProGirdType } = LocalStorageKeys;

type Form = Pick<BaseTradingProps, 'symbol' | 'tradeAPI' | 'exchangeOrder'>;

/** What a form takes over from a bot to copy. */
type ReadCopy = (order: CopiedOrder, inputs: GridInputs) => Partial<GridInputs> | undefined;

const isGridType = (text: string | undefined): text is GRID_TYPE =>
  text === GRID_TYPE.arithmetic || text === GRID_TYPE.geometric;

/**
 * The inputs of a grid form. Figures for another pair or key say nothing here; a bot to copy brings
 * its own.
 */
export const useGridInputs = (
  { symbol, tradeAPI, exchangeOrder }: Form,
  readCopy: ReadCopy = () => undefined,
  /** What belongs to one bot and goes with it. */
  figures: Partial<GridInputs> = NO_FIGURES,
) => {
  const [inputs, change] = useBotInputs<GridInputs>(
    { pair: symbol.symbol, tradeAPI, exchangeOrder },
    { begin: (last = DEFAULT_INPUTS) => ({ ...last, ...figures }), copy: readCopy },
  );

  useRemembered(
    GridProGirdType,
    (text) => {
      if (isGridType(text)) change({ gridType: text });
    },
    !exchangeOrder,
  );

  return {
    inputs,
    change,
    clear: () => change(figures),
    /** Remembered for the next grid. */
    setGridType: (gridType: GRID_TYPE) => {
      LocalStorageTool.set(GridProGirdType, gridType);
      change({ gridType });
    },
  };
};
