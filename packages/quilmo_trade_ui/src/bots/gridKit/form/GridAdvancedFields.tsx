/*
 * Connects the advanced grid settings to the state of the form. Current values come from `params`,
 * and edits of prices and slippage go back through `change`. The two directions use different
 * names: `stopLostPrice` is written as `stopLoss`, `takeProfitPrice` as `takeProfit`, and
 * `openPriceLimit` as `slippage`. Grid type and choice of coins have callbacks of their own.
 */
import type { GRID_TYPE } from '@kestrelvane/trade_lib';
import type { UserParams } from '@kestrelvane/trade_processors';
import { LocalStorageKeys } from '../../../kit/host/LocalStorageTool';
import { AdvancedSettings } from '../../../kit/selectors/AdvancedSettings';
import { GridAdvancedParamsComponent } from './GridAdvancedParamsComponent';
import type { GridInputs } from './gridInputs';

interface GridAdvancedFieldsProps {
  params: UserParams;
  /**
   * Gets an object with just the edited field, so the receiver has to merge it into the other
   * inputs instead of replacing them.
   */
  change: (changes: Partial<GridInputs>) => void;
  setGridType: (gridType: GRID_TYPE) => void;
  /**
   * Called when the user chooses whether the bot invests both coins of the pair or only one.
   * Undefined for bots that can invest only one.
   */
  setUseAllCoins?: (useAllCoins: boolean) => void;
}

export const GridAdvancedFields = ({
  params,
  change,
  setGridType,
  setUseAllCoins,
}: GridAdvancedFieldsProps) => (
  <AdvancedSettings localStorageKey={LocalStorageKeys.GRID_PRO_MANUAL_ADVANCED_SETTING}>
    <GridAdvancedParamsComponent
      trend={params.trend}
      symbol={params.symbol}
      earnCoin={params.earnCoinDisplay}
      conditional={params.triggerPrice}
      setConditional={(triggerPrice) => change({ triggerPrice })}
      stopLoss={params.stopLostPrice}
      setStopLoss={(stopLoss) => change({ stopLoss })}
      takeProfit={params.takeProfitPrice}
      setTakeProfit={(takeProfit) => change({ takeProfit })}
      gridType={params.gridType}
      setGridType={setGridType}
      isSupportUseAll={setUseAllCoins !== undefined}
      isUseAll={params.useAllCoins}
      setIsUseAll={setUseAllCoins}
      slippageControl={params.openPriceLimit}
      setSlippageControl={(slippage) => change({ slippage })}
    />
  </AdvancedSettings>
);
