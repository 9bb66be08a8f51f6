/*
 * Turns a grid proposed for the pair, together with the user's investment, into one `params`
 * object that the strategy card, the fields and the create request read. The investment's text,
 * slider position and source live in `investment`; `useClassicGrid` computes from them, and
 * `useProposeMinimum` then gets both. Pressing the button passes through `run`, `createGrid` and
 * `createBot`. Copying goes the other way: range and count leave through `copyToManual`, and
 * nothing is created.
 */
import { GRID_TREND, GRID_TYPE, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { GridClassicProcessor, GridUtils } from '@kestrelvane/trade_processors';
import { useReducer } from 'react';
import { StyleSheet, View } from 'react-native';
import { finalize } from 'rxjs';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { toast } from '../../../kit/feedback/toast';
import { useIsLate } from '../../../kit/feedback/useIsLate';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { createBot } from '../../create/createBot';
import { FigureRow } from '../../create/FigureRow';
import { useSingleRun } from '../../create/useSingleRun';
import { createGrid } from '../../gridKit/form/createGrid';
import { InvestmentSlider } from '../../gridKit/form/InvestmentSlider';
import { investmentLabel } from '../../gridKit/form/investmentLabel';
import { useAIInvestment, useProposeMinimum } from '../../gridKit/form/useAIInvestment';
import { AIStrategyCard } from './AIStrategyCard';
import type { ClassicGridProps } from './classicGridTypes';
import { useClassicGrid } from './useClassicGrid';

/**
 * Leaves out `exchangeOrder`, because range and count come from the strategy here and not from a
 * copied bot.
 */
interface GridTradingClassicAIProps extends Omit<ClassicGridProps, 'exchangeOrder'> {
  limitPricePercent?: string;
  /**
   * All three arguments are strings, so the compiler can't catch a swapped order: the upper price
   * comes first, as in `setDefaultParams` of the manual panel.
   */
  copyToManual: (top: string, bottom: string, count: string) => void;
}

const { formatterDecimalToStr } = NumberCommonUtils;

/**
 * The part of the form with a grid that the bot service proposes. The user enters only the
 * investment.
 */
export const GridTradingClassicAI = (props: GridTradingClassicAIProps) => {
  const { themeData, $st, symbol, ticker, market, tradeAPI, copyToManual } = props;
  const { limitPricePercent = '' } = props;
  const { base, quote, precision } = symbol;
  const appSheet = useAppSheet();
  const [strategy, isLoading] = GridUtils.useGridAIStrategy(
    tradeAPI,
    base,
    quote,
    market,
    ticker.latest,
  );
  const investment = useAIInvestment(symbol, tradeAPI);
  const run = useSingleRun(investment.clear);
  // The number itself means nothing. Each call yields a new one, which reaches `useClassicGrid` as
  // `refreshKey`. The reducer takes no action, so `refreshMinimum` can be handed over directly as
  // a callback.
  const [minimumRequests, refreshMinimum] = useReducer((count: number) => count + 1, 0);

  // Without a strategy, range and count are empty strings. Prices take the pair's precision, the
  // count takes 0 decimals.
  const params = useClassicGrid(props, {
    earnCoin: quote,
    earnCoinDisplay: quote,
    trend: GRID_TREND.long,
    upperPrice: strategy ? formatterDecimalToStr(strategy.high, precision) : '',
    lowerPrice: strategy ? formatterDecimalToStr(strategy.low, precision) : '',
    count: strategy ? formatterDecimalToStr(strategy.grid_count, 0) : '',
    gridType: GRID_TYPE.arithmetic,
    invest: investment.text,
    slider: investment.slider,
    source: investment.source,
    slippage: limitPricePercent,
    refreshKey: minimumRequests,
  });
  useProposeMinimum(investment, params);

  // While the strategy loads, the reason stays empty until `useIsLate` reports a delay, so a
  // normal wait shows no error.
  const lateNote = useIsLate(isLoading) ? $st('network_error') : '';
  // Once loading ends this holds the "no result" text even if a strategy was found, so read it
  // together with a missing `strategy`.
  const noStrategyReason = isLoading ? lateNote : $st('trade_symbol_ai_no_result');
  const create = () => {
    // Stops before `run`, since `params` would carry an empty range and count. Early in loading
    // the press does nothing visible, as there is no reason to show yet.
    if (!strategy) {
      if (noStrategyReason) toast(noStrategyReason);
      return;
    }
    run(() => {
      // This takes effect with the next render. The request below still uses the `params` of the
      // render in which the user pressed the button.
      refreshMinimum();
      const creation = createGrid(props, {
        params,
        buildRequest: () => ({
          gridProParam: GridClassicProcessor.getCreateOrderRequest(params, $st),
        }),
        appSheet,
        // The spread comes first so that both `copy` fields replace any of the same name in
        // `request`.
        create: (request) => createBot(props, { ...request, copyFrom: 'ai', copyType: 'ai' }),
      });
      // The service may have rejected the investment as too small: fetch the minimum investment
      // again.
      return creation.pipe(finalize(refreshMinimum));
    });
  };

  // Covers the investment alone; the button checks for a missing strategy separately.
  const isRefused = params.investState.state !== 'normal';
  return (
    <View style={styles.panel}>
      <AIStrategyCard
        params={params}
        strategy={strategy}
        noStrategyReason={noStrategyReason}
        onCopy={() => copyToManual(params.top, params.bottom, params.count)}
      />
      <LabelInput2
        {...investment.fieldProps}
        label={investmentLabel(params, params.earnCoinDisplay, $st)}
        tintColor={isRefused ? themeData.warning : undefined}
        value={params.invest}
        precision={precision ?? 0}
      />
      <InvestmentSlider params={params} onMoved={investment.setSlider} />
      <FigureRow
        title={$st('trade_available_balance')}
        value={`${params.totalAvailable || '--'} ${params.earnCoinDisplay}`}
      />
      <TradeButton text={$st('trade_create')} isError={isRefused || !strategy} onPress={create} />
    </View>
  );
};

const styles = StyleSheet.create({ panel: { gap: 18 } });
