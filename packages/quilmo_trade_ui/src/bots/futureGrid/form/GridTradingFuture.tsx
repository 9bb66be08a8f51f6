/*
 * Collects the settings of a leveraged grid and turns them into an order. User input lives in one
 * `inputs` object, which `change` updates. On each render the processor derives `params` from it,
 * and the fields and figures show `params`, so what the user sees is what the processor made of
 * the input. Pressing the create button runs a chain: confirm the risks, request the minimum
 * again, then hand `params` to `createGrid`.
 */
import { GRID_TREND } from '@kestrelvane/trade_lib';
import {
  type FutureGridUserParams,
  GridFutureProcessor,
  profitPerGridText,
} from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { useReducer } from 'react';
import { StyleSheet, View } from 'react-native';
import { concatMap, filter } from 'rxjs';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { SliderDialog } from '../../../kit/dialogs/SliderDialog';
import { RadioButton } from '../../../kit/selectors/RadioButton';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { FigureRow } from '../../create/FigureRow';
import { FormPage } from '../../create/FormPage';
import { useKeepInvestment } from '../../create/useKeepInvestment';
import { useSingleRun } from '../../create/useSingleRun';
import { createGrid } from '../../gridKit/form/createGrid';
import { GridRangeFields } from '../../gridKit/form/GridRangeFields';
import { EMPTY_INPUTS } from '../../gridKit/form/gridInputs';
import { titleWithMinimum } from '../../gridKit/form/investmentLabel';
import { LeveragedInvestment } from '../../gridKit/form/LeveragedInvestment';
import { LeverageSelectionButton } from '../../gridKit/form/LeverageSelectionButton';
import {
  type LeveragedFormProps,
  leveragedFormInputs,
} from '../../gridKit/form/leveragedFormInputs';
import { useGridInputs } from '../../gridKit/form/useGridInputs';
import { acknowledgeRisks } from './acknowledgeRisks';
import { CreateOrderSetOptionalParams } from './CreateOrderSetOptionalParams';

/** The fields of an empty form. The form raises a leverage of 1× to the pair's minimum. */
const EMPTY_FUTURES_INPUTS = { ...EMPTY_INPUTS, leverage: 1 };

/**
 * An empty figure gives "--" without the coin, but the text "0" counts as a figure: "0" and "USDT"
 * give "0 USDT".
 */
const withCoin = (figure: string, coin: string) => (figure ? `${figure} ${coin}` : '--');

/**
 * Builds the texts around the investment field. The margin stays "--" until there is an
 * investment. With a full position it shows the available balance instead of the entered amount.
 */
const investmentTexts = (params: FutureGridUserParams, $st: Str) => {
  const { minInvest, earnInvest, earnAvailable, isFullPosition, totalAvailable } = params;
  const coin = params.earnCoinDisplay;
  return {
    placeholder: titleWithMinimum($st('trade_leverage_invest'), minInvest, $st),
    activeBottomTitle: $st('lib_ui_future_init_margin'),
    activeBottomDesc: earnInvest ? `${isFullPosition ? earnAvailable : earnInvest} ${coin}` : '--',
    inactiveBottomTitle: $st('grid_balance_available_max'),
    inactiveBottomDesc: withCoin(totalAvailable, coin),
  };
};

/** The creation form of the grid on a perpetual contract, long or short, with leverage. */
export const GridTradingFuture = (props: LeveragedFormProps) => {
  const { themeData, $st, symbol } = props;
  const { baseDisplay, quote } = symbol;
  const appSheet = useAppSheet();
  const { inputs, change, clear } = useGridInputs(props, { emptyInputs: EMPTY_FUTURES_INPUTS });
  // The reducer ignores its action, so `refreshMinimum()` needs no argument. The number itself has
  // no meaning; it only has to differ from the previous one.
  const [minimumRequests, refreshMinimum] = useReducer((count: number) => count + 1, 0);
  const run = useSingleRun(clear);

  // `refreshKey` travels with the inputs, so a higher count reaches the processor on the next
  // render even if the user has changed no field.
  const params = GridFutureProcessor.useUserParams(
    ...leveragedFormInputs(props, { ...inputs, refreshKey: minimumRequests }),
  );
  // Amount and source are written in one `change`, so they can't get out of step.
  useKeepInvestment(inputs.source, params, (invest) => change({ invest, source: 'text' }));
  // The defaults apply only while the processor leaves a limit undefined.
  const { leverageRate, minLeverage = 1, maxLeverage = 10 } = params;
  // Runs while rendering, so the condition has to turn false after the change. It does, because
  // the minimum is itself in the range, as long as it isn't above the maximum. With limits of 2
  // and 20, a leverage of 1 becomes 2, and so does one of 50: it falls to the minimum, not to the
  // maximum.
  if (leverageRate < minLeverage || leverageRate > maxLeverage) change({ leverage: minLeverage });

  const trend = (value: GRID_TREND, text: string) => (
    <RadioButton
      theme={themeData}
      text={text}
      active={inputs.trend === value}
      // Empties all fields when the user changes the direction, because the prices for a long grid
      // don't suit a short one.
      onPress={() => {
        // Pressing the active direction again must not erase what the user has entered. `trend`
        // comes after the spread so that it wins over an empty value.
        if (inputs.trend !== value) change({ ...EMPTY_FUTURES_INPUTS, trend: value });
      }}
    />
  );

  // The slider gets the same limits as the correction above, so a value within them isn't reset on
  // the next render.
  const chooseLeverage = () =>
    SliderDialog({
      theme: themeData,
      title: $st('trade_leverage_setting'),
      okText: $st('button_done'),
      value: leverageRate,
      minValue: minLeverage,
      maxValue: maxLeverage,
      suffixText: 'X',
    }).subscribe((leverage) => change({ leverage }));

  // If the user declines the risks, `filter` drops the answer and the chain ends without an order
  // or a new request for the minimum.
  const create = () =>
    run(() =>
      acknowledgeRisks(themeData, $st).pipe(
        filter((isConfirmed) => isConfirmed),
        concatMap(() => {
          refreshMinimum();
          return createGrid(props, {
            params,
            // A function, so the request is put together only when `createGrid` calls for it. It
            // uses the `params` of the render in which the button was pressed.
            buildRequest: () => ({
              gridProParam: GridFutureProcessor.getCreateOrderRequest(params, $st),
              symbolInfo: symbol,
            }),
            appSheet,
            setSlippage: (slippage) => change({ slippage }),
          });
        }),
      ),
    );

  // Missing figures appear as "--"; the liquidation price keeps its coin even then, as in "--
  // USDT". `emptyErrors` only marks the button as faulty: a press still starts `create`.
  return (
    <FormPage>
      <View role="radiogroup" style={styles.trends}>
        {trend(GRID_TREND.long, `${$st('trading_long')} ${baseDisplay}`)}
        {trend(GRID_TREND.short, `${$st('trading_short')}${baseDisplay}`)}
      </View>
      <GridRangeFields theme={themeData} $st={$st} params={params} change={change} />
      <View style={styles.leverage}>
        <FigureRow title={`${$st('credit_grid_leverage')}:`} value="" />
        <LeverageSelectionButton
          theme={themeData}
          leverageValue={leverageRate}
          onPress={chooseLeverage}
        />
        <View style={styles.profit}>
          <FigureRow
            title={`${$st('grid_profit_rate')}:`}
            value={profitPerGridText(params.profitPerGrid) || '--'}
          />
        </View>
      </View>
      <LeveragedInvestment
        params={params}
        change={change}
        suffixText={params.earnCoin}
        {...investmentTexts(params, $st)}
      />
      <FigureRow title={`${$st('daily_fund_fee')}:`} value={params.debt_rate || '--'} />
      <FigureRow
        title={`${$st('grid_liquidation_price')}:`}
        value={`${params.liquidation_price || '--'} ${quote}`}
      />
      <CreateOrderSetOptionalParams
        $st={$st}
        symbol={symbol}
        conditional={params.triggerPrice}
        setConditional={(triggerPrice) => change({ triggerPrice })}
        stopLoss={params.stopLostPrice}
        setStopLoss={(stopLoss) => change({ stopLoss })}
        takeProfit={params.takeProfitPrice}
        setTakeProfit={(takeProfit) => change({ takeProfit })}
      />
      <TradeButton
        text={$st('trade_create')}
        isError={params.emptyErrors.length > 0}
        onPress={create}
      />
    </FormPage>
  );
};

const styles = StyleSheet.create({
  trends: { flexDirection: 'row', gap: 12 },
  leverage: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  profit: { flex: 1, marginLeft: 16 },
});
