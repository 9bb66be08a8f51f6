/*
 * Lets the user set the lowest price, profit per grid, investment, coins and stop prices of an
 * infinity grid by hand. `useManualInfinityInputs` holds the entries, and `useInfinityGrid`
 * derives `params` from them, which feed the shown investment, the warnings, the minimum and
 * `onCreateOrder`. Edits return through `change`, which takes only the fields that differ, or
 * through `setCoinType`. The parent uses the ref to empty the form or to copy the proposed grid
 * into it.
 */
import {
  GRID_TREND,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import { IGTradeUtils } from '@kestrelvane/trade_processors';
import { coloursOf } from '@kestrelvane/ui_base';
import { type Ref, useImperativeHandle } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { LocalStorageKeys } from '../../../kit/host/LocalStorageTool';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { AdvancedSettings } from '../../../kit/selectors/AdvancedSettings';
import { SelectorSheet } from '../../../kit/sheets/SelectorSheet';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { PText } from '../../../kit/text/PText';
import { FractionSlider } from '../../../kit/widgets/FractionSlider';
import arrowDown from '../../../resource/images/icon/arrow_down.png';
import { FigureRow } from '../../create/FigureRow';
import { useKeepInvestment } from '../../create/useKeepInvestment';
import { GridAdvancedParamsComponent } from '../../gridKit/form/GridAdvancedParamsComponent';
import type { InfinityPanelHandle } from './IGAIItemView';
import { type InfinityPanelProps, investmentOf, useInfinityGrid } from './useInfinityGrid';
import { EMPTY_INPUTS, useManualInfinityInputs } from './useManualInfinityInputs';

const { formatterDecimalToStr } = NumberCommonUtils;

/**
 * The rate is a percentage here, "0.6" for a fraction of 0.006.
 */
export interface ManualInfinityHandle extends InfinityPanelHandle {
  /** Copies the parameters of the proposed grid into the form. */
  setDefaultParams(lowerPrice: string, ratePercent: string): void;
}

interface IGManualItemViewProps extends InfinityPanelProps {
  ref?: Ref<ManualInfinityHandle>;
}

/**
 * The rate exists in two units: a percentage in `inputs.ratePercent`, as typed, and a fraction in
 * `rate`, as the calculations need it. The investment has two sources, the text field and the
 * slider, and `source` records which one was used last. Code that sets one of them must therefore
 * set `source` with it.
 */
export const IGManualItemView = (props: IGManualItemViewProps) => {
  const { ref, themeData, $st, symbol, onCreateOrder } = props;
  const { baseDisplay, quote, precision = 0 } = symbol;
  const appSheet = useAppSheet();
  const { inputs, change, setCoinType } = useManualInfinityInputs(props);
  useImperativeHandle(ref, () => ({
    // The stop prices survive this reset: after a creation with 60 and 200, the first three fields
    // are empty and those two still hold their values.
    resetView: () => change(EMPTY_INPUTS),
    // Leaves the investment alone, because only the price and the rate come from the proposal.
    setDefaultParams: (lowerPrice, ratePercent) => change({ lowerPrice, ratePercent }),
  }));

  // An empty text is passed on as it is, so that a rate not yet entered stays distinct from a rate
  // of 0. A typed 1.1 becomes "0.011".
  const rate = inputs.ratePercent && SafeDecimal.div(inputs.ratePercent, 100).toFixed();
  const params = useInfinityGrid(props, { ...inputs, rate });
  // An amount that comes back through the callback is stored as text. Without the change of
  // `source`, the slider would still count as the origin of the investment.
  useKeepInvestment(inputs.source, investmentOf(params), (invest) =>
    change({ invest, source: 'text' }),
  );
  // The coin type is read from `params` rather than `inputs`, so that the form names the coins
  // that the grid is calculated with.
  const { feeRate, minInvest, investState, investCoinType } = params;

  // Used both for the options in the sheet and for the button in the investment field, so that the
  // two match.
  const coinNames = {
    quote: $st('trade_invest_side_only', { quote }),
    both: $st('trade_invest_side_both'),
  };
  // Opens the sheet with the current choice passed along. Nothing changes until the sheet emits a
  // key.
  const chooseCoins = () =>
    SelectorSheet(
      appSheet,
      $st('trade_ig_invest_side_alert_title'),
      $st('trade_ig_invest_side_alert_content', { base: baseDisplay, quote }),
      [
        { key: 'quote', name: coinNames.quote },
        { key: 'both', name: coinNames.both },
      ],
      investCoinType,
    ).subscribe((chosen) => {
      // Narrows the emitted key to the two coin types. Any other value leaves the choice as it
      // was.
      if (chosen === 'quote' || chosen === 'both') setCoinType(chosen);
    });

  const colours = coloursOf(themeData);
  // Rounds up, because the hint must name a rate that is accepted. With a fee of 0.00071 the least
  // rate is 0.142%: rounded up it reads 0.15%, but 0.14% would be refused.
  const minRatePercent = formatterDecimalToStr(
    IGTradeUtils.minRateOf(feeRate).mul(100),
    2,
    SafeDecimal.ROUND_CEIL,
  );
  // An empty or zero rate isn't marked, so an untouched form shows no warning. With the same fee,
  // 0.2% and 10% pass, while 0.1% and 10.1% are marked.
  const isRateRefused = isNonZeroNumber(rate) && !IGTradeUtils.isRateInRange(rate, feeRate);
  const total = $st('trade_total_investment');
  // Appears in the label only when the minimum is a number other than zero. Until then the label
  // is just the title.
  const minInvestText = $st('trading_invest_need_more_than', {
    invest: formatterDecimalToStr(minInvest, precision),
  });
  const unit = [styles.unit, { color: colours.text }];
  // Applies to an investment that is too small and to one that is too large, and marks the text
  // field and the slider together.
  const investWarning = investState.state === 'normal' ? undefined : colours.warning;
  // The slider exists only while the quote coin alone is invested. With both coins, the amount has
  // to be typed.
  return (
    <View style={styles.panel}>
      <LabelInput2
        label={`${$st('grid_order_low')}(${quote})`}
        value={inputs.lowerPrice}
        onTextChanged={(lowerPrice) => change({ lowerPrice })}
        precision={precision}
      />
      <LabelInput2
        label={$st('ig_trading_profit_per_rate_placeholder', {
          min: feeRate ? `${minRatePercent}%` : '--',
        })}
        tintColor={isRateRefused ? colours.warning : undefined}
        value={inputs.ratePercent}
        onTextChanged={(ratePercent) => change({ ratePercent })}
        precision={1}
        renderSuffixView={() => <PText style={unit}>%</PText>}
      />
      <LabelInput2
        label={isNonZeroNumber(minInvest) ? `${total}: ${minInvestText} ${quote}` : total}
        tintColor={investWarning}
        value={params.investText}
        onTextChanged={(invest) => change({ invest, source: 'text' })}
        precision={precision}
        renderSuffixView={() => (
          <TouchableOpacity
            onPress={chooseCoins}
            aria-label={$st('trade_ig_invest_side_alert_title')}
            hitSlop={8}
            touchViewStyle={styles.menu}
          >
            <View style={styles.menu}>
              <PText style={unit}>{coinNames[investCoinType]}</PText>
              <Image source={arrowDown} style={[styles.arrow, { tintColor: colours.text }]} />
            </View>
          </TouchableOpacity>
        )}
      />
      {investCoinType === 'quote' && (
        <FractionSlider
          title={total}
          fraction={params.investPercent}
          isInvalid={investWarning !== undefined}
          onMoved={(slider) => change({ slider, source: 'slider' })}
        />
      )}
      <FigureRow
        title={`${$st('trade_available_balance')} :`}
        value={[params.balanceDisplay, params.balanceDescDisplay].filter(Boolean).join('\n')}
      />
      <AdvancedSettings localStorageKey={LocalStorageKeys.IG_MANUAL_ADVANCED_SETTING}>
        <GridAdvancedParamsComponent
          trend={GRID_TREND.long}
          symbol={symbol}
          earnCoin={quote}
          stopLoss={inputs.stopLoss}
          setStopLoss={(stopLoss) => change({ stopLoss })}
          takeProfit={inputs.takeProfit}
          setTakeProfit={(takeProfit) => change({ takeProfit })}
          notSupportCondition
          notSupportSlippage
          notSupportSetGridType
        />
      </AdvancedSettings>
      <TradeButton
        text={$st('trade_create')}
        isError={params.emptyErrors.length > 0}
        onPress={() => onCreateOrder(params)}
      />
    </View>
  );
};

/**
 * The arrow's negative margin takes back half of the 12 that `unit` leaves on its right, so the
 * gap between the coin name and the arrow is 6.
 */
const styles = StyleSheet.create({
  panel: { gap: 18 },
  menu: { flexDirection: 'row', alignItems: 'center', height: '100%' },
  unit: { paddingRight: 12, fontSize: 12 },
  arrow: { width: 10, height: 5, marginLeft: -6, marginRight: 12 },
});
