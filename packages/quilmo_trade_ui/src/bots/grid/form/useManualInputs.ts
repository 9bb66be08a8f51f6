import { LocalStorageKeys, LocalStorageTool } from '../../../kit/host/LocalStorageTool';
import { useRestoreChoice } from '../../../kit/host/useRestoreChoice';
import type { CopiedGrid, CopiedOrder } from '../../create/BaseTradingProps';
import { copiedInputs, type GridInputs } from '../../gridKit/form/gridInputs';
import { useGridInputs } from '../../gridKit/form/useGridInputs';
import type { ClassicGridProps, ClassicGridType } from './classicGridTypes';

const { GridProUseAnotherCoin } = LocalStorageKeys;

/**
 * The inputs that change when the user chooses to invest one coin or both. Empties the investment,
 * because it is now counted in another coin.
 */
const coinChanges = (useAllCoins: boolean) =>
  ({ useAllCoins, invest: '', source: 'text' }) as const satisfies Partial<GridInputs>;

/** The parameters that a form for each type copies. A V3 grid can copy those of its predecessor. */
const copiedGridOf: Readonly<
  Record<ClassicGridType, (order: CopiedOrder) => CopiedGrid | undefined>
> = {
  grid_v3: (order) => order.exchangeGridV3Order ?? order.exchangeGridProOrder,
  grid_pro: (order) => order.exchangeGridProOrder,
  short_grid: (order) => order.exchangeShortGridOrder,
};

/**
 * Holds the parameters that users set themselves. Another pair empties them, and a bot that the
 * user copies fills them.
 */
export const useManualInputs = (form: ClassicGridProps) => {
  const { orderType, exchangeOrder } = form;
  const { inputs, change, clear, setGridType } = useGridInputs(form, {
    copy: (order, current) => {
      const grid = copiedGridOf[orderType](order);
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
