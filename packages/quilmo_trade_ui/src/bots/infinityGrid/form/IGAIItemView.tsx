/*
 * Shows the infinity grid that the service proposes and takes an investment for it. The proposal,
 * a fixed profit per grid and the investment go into `useInfinityGrid`, whose `params` supply the
 * field, the slider, the warnings and the argument of `onCreateOrder`. Figures also flow back,
 * because `useProposeMinimum` receives the computed investment and can fill the field with the
 * minimum. The parent empties the field through the ref.
 */
import {
  decimalText,
  type ExchangeSymbol,
  formatPercent,
  NumberCommonUtils,
} from '@kestrelvane/trade_lib';
import { IGTradeUtils } from '@kestrelvane/trade_processors';
import { coloursOf } from '@kestrelvane/ui_base';
import { type Ref, useImperativeHandle } from 'react';
import { StyleSheet, View } from 'react-native';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { toast } from '../../../kit/feedback/toast';
import { useIsLate } from '../../../kit/feedback/useIsLate';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { FractionSlider } from '../../../kit/widgets/FractionSlider';
import { FigureRow } from '../../create/FigureRow';
import { StrategyCard } from '../../gridKit/form/StrategyCard';
import { useAIInvestment, useProposeMinimum } from '../../gridKit/form/useAIInvestment';
import { type InfinityPanelProps, investmentOf, useInfinityGrid } from './useInfinityGrid';

const { formatterDecimalToStr, toNormalPrice } = NumberCommonUtils;

/**
 * Only fills in the title of the backtest row. The request for the proposal doesn't contain it, so
 * changing it here changes no figures.
 */
const BACK_TEST_DAYS = 30;

/**
 * The profit per grid of the proposed bot, as a fraction. It is higher for leveraged tokens,
 * because their prices move more.
 */
const GetIGAIProfitPerGrid = ({ isLeverage }: Pick<ExchangeSymbol, 'isLeverage'>) =>
  isLeverage ? 0.01 : 0.006;

export interface InfinityPanelHandle {
  /** Empties the form after a bot's creation, except the inputs that stay for the next bot. */
  resetView(): void;
}

interface IGAIItemViewProps extends InfinityPanelProps {
  ref?: Ref<InfinityPanelHandle>;
  /**
   * `rate` is a fraction such as "0.006", and the parent turns it into a percentage.
   */
  copyToManual: (lowerPrice: string, rate: string) => void;
}

/** The form of the infinity grid that the service proposes: the user enters only the investment. */
export const IGAIItemView = (props: IGAIItemViewProps) => {
  const { ref, themeData, $st, symbol, ticker, market, tradeAPI } = props;
  const { copyToManual, onCreateOrder } = props;
  const { base, quote, precision = 0 } = symbol;
  // The latest price is passed because a proposal can become outdated: if the lowest price is 70
  // and the price falls to 50, another one is fetched. `strategy` is missing while loading and
  // after a failure, so each use below must allow for that.
  const [strategy, isLoading] = IGTradeUtils.useIGAIStrategy(
    base,
    quote,
    tradeAPI,
    market,
    ticker.latest,
  );
  const investment = useAIInvestment(symbol, tradeAPI);
  // Only the investment is cleared, since the proposal isn't an input and remains valid for the
  // next bot.
  useImperativeHandle(ref, () => ({ resetView: investment.clear }));

  const rate = GetIGAIProfitPerGrid(symbol);
  // Runs without a proposal too, with an empty lowest price, because hooks can't be skipped. The
  // button therefore checks `strategy` before it hands over `params`. The coin type is fixed: the
  // user can choose to invest both coins only in the manual form.
  const params = useInfinityGrid(props, {
    lowerPrice: strategy?.low ? decimalText(strategy.low) : '',
    rate: String(rate),
    invest: investment.text,
    slider: investment.slider,
    source: investment.source,
    coinType: 'quote',
  });
  // Has to follow `useInfinityGrid`, which computes the minimum. If the minimum rises from 50 to
  // 60, a proposed 50 in the field becomes 60.
  useProposeMinimum(investment, investmentOf(params));

  const { state } = params.investState;
  const minInvestText = $st('trading_invest_need_more_than', {
    invest: formatterDecimalToStr(params.minInvest, precision),
  });
  const total = $st('trade_total_investment');
  // The keys are the values of `investState.state`, so a new state needs a label here. Only the
  // label for a small investment names the minimum.
  const labels = {
    normal: total,
    small: `${total}${minInvestText}`,
    large: $st('trade_error_balance_not_enough'),
  };
  // The backtest's result takes the falling colour only below zero. A reward of 0, or none at all,
  // takes the rising one.
  const colours = coloursOf(themeData);
  const warning = state === 'normal' ? undefined : colours.warning;
  const lateNote = useIsLate(isLoading) ? $st('network_error') : '';
  /** Why the form shows no proposed grid; "" while the service may still answer. */
  const noStrategyReason = isLoading ? lateNote : $st('trade_symbol_ai_no_result');
  // Hides the profit per grid as well when there is no proposal, although that rate is a constant
  // and known by then.
  const proposed = (value: string) => (strategy ? value : $st('trade_please_set_myself'));
  return (
    <View style={styles.panel}>
      <StrategyCard
        rows={[
          {
            title: $st('ai_backtest', { days: BACK_TEST_DAYS }),
            value: strategy ? formatPercent(strategy.reward) : noStrategyReason || '--',
            colour: strategy && strategy.reward < 0 ? colours.fall : colours.rise,
          },
          {
            title: `${$st('trading_bottom_price')} (${quote})`,
            value: proposed(toNormalPrice(strategy?.low)),
          },
          {
            title: $st('trade_ig_ai_profit_per_grid'),
            value: proposed(formatPercent(rate)),
          },
        ]}
        copyText={$st(strategy ? 'trade_copy_params_to_manual' : 'trade_selector_manual_type')}
        onCopy={() => copyToManual(params.low, params.profitRatePerGrid)}
      />
      <LabelInput2
        {...investment.fieldProps}
        label={labels[state]}
        tintColor={warning}
        value={params.investText}
        precision={precision}
      />
      <FractionSlider
        title={total}
        fraction={params.investPercent}
        isInvalid={warning !== undefined}
        onMoved={investment.setSlider}
      />
      <FigureRow title={$st('trade_available_balance')} value={params.balanceDisplay} />
      <TradeButton
        text={$st('trade_create')}
        isError={!strategy || state === 'small'}
        onPress={() => {
          // Without a proposal the press only explains why. While the request is loading and not
          // yet late, the reason is "" and the press shows nothing.
          if (strategy) onCreateOrder(params);
          else if (noStrategyReason) toast(noStrategyReason);
        }}
      />
    </View>
  );
};

const styles = StyleSheet.create({ panel: { gap: 18 } });
