/*
 * Draws the fields and the create button that the forms of borrowing grids share. The texts and
 * choices held by grid go, together with the form, through leveragedFormInputs to useUserParams,
 * whose params feed the fields, the figures and the request. An edit takes the way back: change
 * updates the inputs, and the next render derives new params from them. A press on the create
 * button hands the params of the current render to createGrid, inside a single run.
 */
import type { GRID_TREND } from '@kestrelvane/trade_lib';
import { GridLeverageProcessor, type LeverageUserParams } from '@kestrelvane/trade_processors';
import { useReducer } from 'react';
import { StyleSheet, View } from 'react-native';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { FigureRow } from '../../create/FigureRow';
import { useKeepInvestment } from '../../create/useKeepInvestment';
import { useSingleRun } from '../../create/useSingleRun';
import { createGrid } from '../../gridKit/form/createGrid';
import type { FieldDetail } from '../../gridKit/form/DetailFrame';
import { GridAdvancedFields } from '../../gridKit/form/GridAdvancedFields';
import { GridRangeFields } from '../../gridKit/form/GridRangeFields';
import { LeveragedInvestment } from '../../gridKit/form/LeveragedInvestment';
import { LeverageSelectionButton } from '../../gridKit/form/LeverageSelectionButton';
import {
  type LeveragedFormProps,
  leveragedFormInputs,
} from '../../gridKit/form/leveragedFormInputs';
import type { useGridInputs } from '../../gridKit/form/useGridInputs';
import { LeverageDialog } from './LeverageDialog';

/**
 * The order of leverageRates matters: its first entry replaces a leverage that the pair doesn't
 * allow.
 */
export interface BorrowingGridProps extends LeveragedFormProps {
  /** The leverages that the pair allows; never empty. */
  leverageRates: readonly number[];
}

interface BorrowingGridFieldsProps {
  form: BorrowingGridProps;
  /**
   * Belongs to the calling form, which can therefore also change the inputs itself, for example
   * when the user switches the direction.
   */
  grid: ReturnType<typeof useGridInputs>;
  /**
   * Takes precedence over a trend in the inputs, so a form with a fixed direction needn't store it
   * there.
   */
  trend: GRID_TREND;
  /** The coin that the user invests, and its display name. */
  earnCoin: string;
  earnCoinDisplay: string;
  /** Returns the texts in and below the investment field. */
  describeInvestment: (params: LeverageUserParams) => FieldDetail & { placeholder: string };
}

/** The fields that all forms of grids with borrowed coins share, and the create button. */
export const BorrowingGridFields = ({
  form,
  grid,
  trend,
  earnCoin,
  earnCoinDisplay,
  describeInvestment,
}: BorrowingGridFieldsProps) => {
  const { themeData, $st, symbol, leverageRates } = form;
  const { inputs, change, clear, setGridType } = grid;
  const appSheet = useAppSheet();
  // Only a key that differs after each request: it makes useUserParams receive a new refreshKey
  // although no input has changed.
  const [minimumRequests, refreshMinimum] = useReducer((count: number) => count + 1, 0);
  const run = useSingleRun(clear);

  // If the pair doesn't allow the chosen leverage, the first leverage that it allows is used.
  const leverage = leverageRates.includes(inputs.leverage) ? inputs.leverage : leverageRates[0];
  // The coins come first and the spread supplies the other arguments, so the two functions must
  // agree on their order. Trend and leverage stand after the inputs and override them: with the
  // rates 3, 5 and 10, a stored leverage of 2 becomes 3.
  const params = GridLeverageProcessor.useUserParams(
    earnCoin,
    earnCoinDisplay,
    ...leveragedFormInputs(form, {
      ...inputs,
      trend,
      leverage: leverage ?? 1,
      refreshKey: minimumRequests,
    }),
  );
  // Stores the kept amount as if it had been typed, so that it no longer counts as a share set
  // with the slider. 3000 at 3x stays 3000 at 5x.
  useKeepInvestment(inputs.source, params, (invest) => change({ invest, source: 'text' }));

  const chooseLeverage = () =>
    LeverageDialog({
      themeData,
      title: $st('trade_leverage_setting'),
      lerverageRates: leverageRates,
      leverage: params.leverageRate,
      cancelText: $st('alert_close'),
    }).subscribe((chosen) => {
      // Closing the dialog emits undefined, which must not overwrite the leverage.
      if (chosen) change({ leverage: chosen });
    });

  const create = () =>
    run(() => {
      // Takes effect in the next render. The creation below still works with the params that the
      // user saw when pressing.
      refreshMinimum();
      return createGrid(form, {
        params,
        buildRequest: () => ({
          gridProParam: GridLeverageProcessor.getCreateOrderRequest(params, $st),
        }),
        appSheet,
        // A new slippage goes into the inputs like any other edit, and reaches the params with the
        // next render.
        setSlippage: (slippage) => change({ slippage }),
      });
    });

  const figure = (id: string, value: string) => <FigureRow title={`${$st(id)}:`} value={value} />;
  return (
    <View style={styles.fields}>
      <GridRangeFields theme={themeData} $st={$st} params={params} change={change} />
      <LeveragedInvestment
        params={params}
        change={change}
        tagView={
          <View style={styles.leverage}>
            <LeverageSelectionButton
              theme={themeData}
              leverageValue={params.leverageRate}
              onPress={chooseLeverage}
            />
          </View>
        }
        {...describeInvestment(params)}
      />
      {figure(
        'trade_borrowable_invest',
        `${params.debtRemoteAvailable || '--'} ${params.debtCoinDisplay}`,
      )}
      {figure('daily_interest', params.debt_rate || '--')}
      {figure('grid_liquidation_price', `${params.liquidation_price || '--'} ${symbol.quote}`)}
      <GridAdvancedFields params={params} change={change} setGridType={setGridType} />
      <TradeButton
        text={$st('trade_create')}
        isError={params.emptyErrors.length > 0}
        onPress={create}
      />
    </View>
  );
};

const styles = StyleSheet.create({ fields: { gap: 18 }, leverage: { marginRight: 10 } });
