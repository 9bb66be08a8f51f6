import type { GRID_TREND } from '@kestrelvane/trade_lib';
import { GridClassicProcessor, GridTradingUtils } from '@kestrelvane/trade_processors';
import { type Ref, useImperativeHandle, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { concatMap } from 'rxjs';
import { CreateButton } from '../../../kit/buttons/CreateButton';
import { LocalStorageKeys } from '../../../kit/host/LocalStorageTool';
import { AdvancedSettingRow } from '../../../kit/selectors/AdvancedSettingRow';
import { TradeGuideTipBar } from '../../../kit/selectors/TradeGuideTipBar';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { useSingleRun } from '../../create/useSingleRun';
import { useTextLead } from '../../create/useTextLead';
import { createGrid } from '../../gridKit/form/createGrid';
import { GridAdvancedParamsComponent } from '../../gridKit/form/GridAdvancedParamsComponent';
import { GridBasicParamsComponent } from '../../gridKit/form/GridBasicParamsComponent';
import { ManualInvestment } from '../../gridKit/form/ManualInvestment';
import type { ClassicGridProps } from './classicGridTypes';
import { offerMBTC } from './mbtcOffer';
import { useClassicGrid } from './useClassicGrid';
import { useManualInputs } from './useManualInputs';

export interface GridTradingClassicManualHandle {
  setDefaultParams(upperPrice: string, lowerPrice: string, count: string): void;
}

export interface GridTradingClassicManualProps extends ClassicGridProps {
  ref?: Ref<GridTradingClassicManualHandle>;
  trend: GRID_TREND;
  /** The coin that the investment is given in, and its name on the screen. */
  earnCoin: string;
  earnCoinDisplay: string;
}

/** Every parameter of a classic spot grid, set by hand. */
export const GridTradingClassicManual = (props: GridTradingClassicManualProps) => {
  const { ref, themeData, $st, symbol, tradeAPI, orderType, maxCount, membership } = props;
  const { trend, earnCoin, earnCoinDisplay } = props;
  const appSheet = useAppSheet();
  const { inputs, change, clear, setUseAllCoins, setGridType } = useManualInputs(props);
  const [isAdvanced, setAdvanced] = useState(false);
  const [lastPress, setLastPress] = useState(Date.now);
  const run = useSingleRun(clear);

  useImperativeHandle(ref, () => ({
    setDefaultParams: (upperPrice, lowerPrice, count) => change({ upperPrice, lowerPrice, count }),
  }));

  const params = useClassicGrid(props, {
    ...inputs,
    earnCoin,
    earnCoinDisplay,
    trend,
    pressedAt: lastPress,
  });
  useTextLead(inputs.source, params, (invest) => change({ invest, source: 'text' }));
  const profitPerGrid = GridTradingUtils.useProfitPerGridDesc(params.profitPerGrid);

  const create = () =>
    run(() => {
      setLastPress(Date.now());
      return offerMBTC(params, tradeAPI, membership, appSheet, $st).pipe(
        concatMap((chosen) =>
          createGrid(props, {
            params: chosen,
            buildRequest: () => ({
              gridProParam: GridClassicProcessor.getCreateOrderRequest(chosen, $st),
            }),
            appSheet,
            setSlippage: (slippage) => change({ slippage }),
          }),
        ),
      );
    });

  return (
    <View style={styles.panel}>
      {orderType === 'short_grid' && (
        <TradeGuideTipBar
          title={$st('reversed_trading_pair_title', {
            base: symbol.baseDisplay,
            quote: symbol.quote,
          })}
        />
      )}
      <GridBasicParamsComponent
        themeData={themeData}
        $st={$st}
        symbol={symbol}
        lowerPrice={params.bottom}
        upperPrice={params.top}
        grids={params.count}
        setLowerPrice={(lowerPrice) => change({ lowerPrice })}
        setUpperPrice={(upperPrice) => change({ upperPrice })}
        setGrids={(count) => change({ count })}
        gridRange={orderType === 'grid_v3' ? `2-${maxCount || 1000}` : '2-150'}
        profitPerGrid={profitPerGrid}
      />
      <ManualInvestment
        theme={themeData}
        $st={$st}
        params={params}
        onTextChanged={(invest) => change({ invest, source: 'text' })}
        onSliderMoved={(slider) => change({ slider, source: 'slider' })}
      />
      <AdvancedSettingRow
        localStorageKey={LocalStorageKeys.GRID_PRO_MANUAL_ADVANCED_SETTING}
        isAdvanced={isAdvanced}
        onIsAdvancedChanged={setAdvanced}
      />
      {isAdvanced && (
        <GridAdvancedParamsComponent
          themeData={themeData}
          $st={$st}
          orderType={orderType}
          symbol={symbol}
          earnCoin={earnCoinDisplay}
          conditional={params.triggerPrice}
          setConditional={(triggerPrice) => change({ triggerPrice })}
          stopLoss={params.stopLostPrice}
          setStopLoss={(stopLoss) => change({ stopLoss })}
          takeProfit={params.takeProfitPrice}
          setTakeProfit={(takeProfit) => change({ takeProfit })}
          gridType={inputs.gridType}
          setGridType={setGridType}
          isSupportUseAll
          isUseAll={inputs.useAllCoins}
          setIsUseAll={setUseAllCoins}
          slippageControl={inputs.slippage}
          setSlippageControl={(slippage) => change({ slippage })}
        />
      )}
      <CreateButton
        text={$st('trade_create')}
        error={params.emptyErrors.length > 0}
        onPress={create}
      />
    </View>
  );
};

const styles = StyleSheet.create({ panel: { gap: 18 } });
