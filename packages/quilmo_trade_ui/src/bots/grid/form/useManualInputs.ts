import { LocalStorageKeys, LocalStorageTool } from '../../../kit/host/LocalStorageTool';
import { useRestoreChoice } from '../../../kit/host/useRestoreChoice';
import type { CopiedGrid, CopiedOrder } from '../../create/BaseTradingProps';
import { copiedInputs, type GridInputs } from '../../gridKit/form/gridInputs';
import { useGridInputs } from '../../gridKit/form/useGridInputs';
import type { ClassicGridProps, ClassicGridType } from './classicGridTypes';

const { GridProUseAnotherCoin } = LocalStorageKeys;

/**
 * The inputs to change when the user chooses which coins to invest. The investment is emptied,
 * because it is counted in another coin now.
 */
const coinChanges = (useAllCoins: boolean) =>
  ({ useAllCoins, invest: '', source: 'text' }) as const satisfies Partial<GridInputs>;

const copiedGridOf = (order: CopiedOrder, orderType: ClassicGridType): CopiedGrid | undefined => {
  if (orderType === 'short_grid') return order.exchangeShortGridOrder;
  if (orderType === 'grid_pro') return order.exchangeGridProOrder;
  return order.exchangeGridV3Order ?? order.exchangeGridProOrder;
};

/**
 * The inputs of the manual panel. They are emptied for another pair, and filled with the parameters
 * of a bot that the user copies.
 */
export const useManualInputs = (form: ClassicGridProps) => {
  const { orderType, exchangeOrder } = form;
  const { inputs, change, clear, setGridType } = useGridInputs(form, {
    copy: (order, current) => {
      const grid = copiedGridOf(order, orderType);
      if (!grid) return undefined;
      const otherCoin = orderType === 'short_grid' ? grid.initQuoteAmount : grid.initBaseAmount;
      const useAllCoins = Boolean(otherCoin);
      return {
        ...copiedInputs(grid),
        ...(useAllCoins !== current.useAllCoins && coinChanges(useAllCoins)),
      };
    },
  });

  useRestoreChoice(
    GridProUseAnotherCoin,
    (text) => {
      const useAllCoins = text === 'true';
      if (text && useAllCoins !== inputs.useAllCoins) change(coinChanges(useAllCoins));
    },
    !exchangeOrder,
  );

  return {
    inputs,
    change,
    clear,
    setGridType,
    setUseAllCoins: (useAllCoins: boolean) => {
      LocalStorageTool.set(GridProUseAnotherCoin, String(useAllCoins));
      change(coinChanges(useAllCoins));
    },
  };
};
