/*
 * Keeps what the user enters in `inputs`, derives `params` from it on each render and feeds the
 * fields from `params`, while edits return through `change`. Creation has two stages: `offerMBTC`
 * first settles which pair to trade, then `createGrid` works with the parameters it emits. A
 * parent can also write range and count through the ref, which is how a proposed grid arrives
 * here.
 */
import type { GRID_TREND } from '@kestrelvane/trade_lib';
import { GridClassicProcessor } from '@kestrelvane/trade_processors';
import { type Ref, useImperativeHandle, useReducer } from 'react';
import { StyleSheet, View } from 'react-native';
import { concatMap } from 'rxjs';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { TradeGuideTipBar } from '../../../kit/selectors/TradeGuideTipBar';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { useKeepInvestment } from '../../create/useKeepInvestment';
import { useSingleRun } from '../../create/useSingleRun';
import { createGrid } from '../../gridKit/form/createGrid';
import { GridAdvancedFields } from '../../gridKit/form/GridAdvancedFields';
import { GridRangeFields } from '../../gridKit/form/GridRangeFields';
import { ManualInvestment } from '../../gridKit/form/ManualInvestment';
import type { ClassicGridProps } from './classicGridTypes';
import { offerMBTC } from './mbtcOffer';
import { useClassicGrid } from './useClassicGrid';
import { useManualInputs } from './useManualInputs';

export interface GridTradingClassicManualHandle {
  /**
   * Upper price before lower price. Investment, stop prices and grid type aren't part of the call.
   */
  setDefaultParams(upperPrice: string, lowerPrice: string, count: string): void;
}

export interface GridTradingClassicManualProps extends ClassicGridProps {
  ref?: Ref<GridTradingClassicManualHandle>;
  trend: GRID_TREND;
  /** The coin of the investment, and its display name. */
  earnCoin: string;
  earnCoinDisplay: string;
}

export const GridTradingClassicManual = (props: GridTradingClassicManualProps) => {
  const { ref, themeData, $st, symbol, tradeAPI, orderType, maxCount, membership } = props;
  const { trend, earnCoin, earnCoinDisplay } = props;
  const appSheet = useAppSheet();
  const { inputs, change, clear, setUseAllCoins, setGridType } = useManualInputs(props);
  const [minimumRequests, refreshMinimum] = useReducer((count: number) => count + 1, 0);
  const run = useSingleRun(clear);

  // There is no dependency list, so React renews the handle after each render and the parent calls
  // the current `change`.
  useImperativeHandle(ref, () => ({
    setDefaultParams: (upperPrice, lowerPrice, count) => change({ upperPrice, lowerPrice, count }),
  }));

  const params = useClassicGrid(props, {
    ...inputs,
    earnCoin,
    earnCoinDisplay,
    trend,
    refreshKey: minimumRequests,
  });
  // The amount is stored with source "text", so from then on it counts as typed and no longer as a
  // share of the balance.
  useKeepInvestment(inputs.source, params, (invest) => change({ invest, source: 'text' }));

  const create = () =>
    run(() => {
      // Changes `refreshKey` for the next render; the `params` used below stay those of the
      // pressed button.
      refreshMinimum();
      // Emits at most one set of parameters. If the user cancels, it completes without a value, so
      // `createGrid` is never called. If the user picks the mBTC pair, prices arrive divided by
      // 1000, so 60000 becomes 60, while the investment stays the same.
      return offerMBTC(params, { tradeAPI, membership, appSheet, $st }).pipe(
        concatMap((chosen) =>
          createGrid(props, {
            params: chosen,
            // Must read `chosen`, as `params` above does. With the outer `params`, the request
            // would keep the BTC pair and its prices after the user had picked mBTC.
            buildRequest: () => ({
              gridProParam: GridClassicProcessor.getCreateOrderRequest(chosen, $st),
            }),
            appSheet,
            // The slippage limit is one of the inputs, so a new value has to go through `change`
            // to reach `params`.
            setSlippage: (slippage) => change({ slippage }),
          }),
        ),
      );
    });

  // For "grid_v3" the count hint ends at `maxCount`, or at 1000 if that is missing or 0; the other
  // types show 2-150. The button's error state follows `emptyErrors`, not the state of the
  // investment.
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
      <GridRangeFields
        theme={themeData}
        $st={$st}
        params={params}
        change={change}
        gridRange={orderType === 'grid_v3' ? `2-${maxCount || 1000}` : '2-150'}
      />
      <ManualInvestment
        params={params}
        onTextChanged={(invest) => change({ invest, source: 'text' })}
        onSliderMoved={(slider) => change({ slider, source: 'slider' })}
      />
      <GridAdvancedFields
        params={params}
        change={change}
        setGridType={setGridType}
        setUseAllCoins={setUseAllCoins}
      />
      <TradeButton
        text={$st('trade_create')}
        isError={params.emptyErrors.length > 0}
        onPress={create}
      />
    </View>
  );
};

const styles = StyleSheet.create({ panel: { gap: 18 } });
