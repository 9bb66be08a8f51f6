/*
 * Draws the part of the limit form that sets the sale at a profit: the price, the switch for
 * trailing and, while that is on, the greatest distance from the highest price. It keeps none of
 * the inputs itself: values come in through `params`, and edits go back through the two callbacks.
 * Its one piece of state is whether the warning of a loss shows. Distances are fractions in the
 * slider's values and whole per cent in the text field, so each crossing between the two needs a
 * conversion.
 */
import { isNonZeroNumber, NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';
import type { SmartTradeUserParams } from '@kestrelvane/trade_processors';
import { coloursOf } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { toast } from '../../../kit/feedback/toast';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { QuilmoSwitch } from '../../../kit/selectors/QuilmoSwitch';
import { PText } from '../../../kit/text/PText';
import { FractionSlider } from '../../../kit/widgets/FractionSlider';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { FormNote, FormTitle } from './FormTexts';
import type { SmartTradeInputs } from './smartTradeInputs';

interface TakeProfitFieldsProps {
  form: BaseTradingProps;
  params: SmartTradeUserParams;
  onInputsChanged: (changes: Partial<SmartTradeInputs>) => void;
  /**
   * Separate from `onInputsChanged`, because the form also saves this choice for the next bot.
   */
  onTrailingChanged: (isTrailing: boolean) => void;
}

const { formatterDecimalToStr } = NumberCommonUtils;

/**
 * The tags report their index in this list, so the labels and `fillProfit` must both use it.
 */
const PROFIT_PERCENTS = [10, 15, 20];

export const TakeProfitFields = ({
  form: { themeData, $st, symbol },
  params,
  onInputsChanged,
  onTrailingChanged,
}: TakeProfitFieldsProps) => {
  const { quote, precision } = symbol;
  const { price, trigglePrice, enableTrailingStop, maxTrailingPercent, trailingPercentText } =
    params;
  const colours = coloursOf(themeData);

  // The form warns of a sale at a loss when the user leaves the price field, not while they type.
  const [showsLossWarning, setShowsLossWarning] = useState(false);
  // An equal price counts as a loss too: buying and selling at 90 warns. While either price is
  // empty or zero there is nothing to compare, and no warning is due.
  const isLoss =
    [price, trigglePrice].every(isNonZeroNumber) &&
    new SafeDecimal(trigglePrice).lessThanOrEqualTo(price);
  // Setting state during rendering makes React render again at once, and the condition is then
  // false, so this can't loop. The warning goes as soon as the price is right, and a new bad price
  // needs another blur to bring it back.
  if (showsLossWarning && !isLoss) setShowsLossWarning(false);

  const switchTrailing = (isOn: boolean) => {
    // Without trailing, the form has no slider for the distance: saves the slider's value in the
    // text field.
    if (!isOn) onInputsChanged({ trailing: trailingPercentText, trailingSource: 'text' });
    onTrailingChanged(isOn);
  };
  const fillProfit = (index: number) => {
    const isPriced = isNonZeroNumber(price);
    // For the second tag and a price of 90: 15 / 100 + 1 = 1.15, times 90 is 103.5. This also runs
    // with an empty price, and the result is then not used.
    const profit = SafeDecimal.div(PROFIT_PERCENTS[index], 100).add(1).mul(price);
    // Without a purchase price, the tag also clears a sale price entered before.
    onInputsChanged({ triggerPrice: isPriced ? formatterDecimalToStr(profit, precision) : '' });
    if (!isPriced) toast($st('trade_input_buy_price_fist_please'));
  };

  // Despite its name, `maxTrailingPercent` is a fraction: 0.1 gives a `maxPercent` of "10".
  const maxFraction = Number(maxTrailingPercent);
  const maxPercent = formatterDecimalToStr(SafeDecimal.mul(maxTrailingPercent, 100), 0);
  // An entry of 12 against a maximum of 10 is too far, and 10 itself is allowed. A maximum of zero
  // sets no limit here, so the field doesn't warn.
  const isTooFar = maxFraction > 0 && new SafeDecimal(trailingPercentText).greaterThan(maxPercent);
  // The distance as a fraction of the price, not the slider's position. With a maximum of 0.1, a
  // distance of 0.05 puts the slider at 0.5, and moving it there gives 0.5 × 0.1 = 0.05 again. A
  // maximum of zero skips the division.
  const { trailingPercentSlider: fraction } = params;
  // With trailing, the bot doesn't sell at this price but starts to follow the market there, so
  // the field gets another title.
  const priceTitle = enableTrailingStop ? 'trade_sell_triggle_price' : 'trade_sell_price';
  const trailingTitle = `${$st('trade_max_trailing_percent')} (%)`;
  return (
    <>
      <View style={styles.row}>
        <FormTitle text={$st('take_profit_on_hight')} />
        <View style={styles.switch}>
          <PText style={[styles.text, { color: colours.textSoft }]}>
            {$st('trailing_take_profit')}
          </PText>
          <QuilmoSwitch
            aria-label={$st('trailing_take_profit')}
            value={enableTrailingStop}
            onValueChange={switchTrailing}
          />
        </View>
      </View>
      <LabelInput2
        label={
          showsLossWarning
            ? $st('take_profit_price_need_bigger_than_buy_price')
            : `${$st(priceTitle)} (${quote})`
        }
        tintColor={showsLossWarning ? colours.warning : undefined}
        value={trigglePrice}
        onTextChanged={(triggerPrice) => onInputsChanged({ triggerPrice })}
        onBlur={() => setShowsLossWarning(isLoss)}
        precision={precision}
        tag={PROFIT_PERCENTS.map((percent) => `+${percent}%`)}
        onSelectTagIndex={fillProfit}
      />
      <FormNote text={$st('trade_take_profit_buy_market_order_desc')} />
      {enableTrailingStop && (
        <>
          <LabelInput2
            label={
              isTooFar
                ? $st('trailing_percent_need_be_lower', { max: `${maxPercent}%` })
                : trailingTitle
            }
            tintColor={isTooFar ? colours.warning : undefined}
            value={trailingPercentText}
            onTextChanged={(trailing) => onInputsChanged({ trailing, trailingSource: 'text' })}
            precision={0}
          />
          <FractionSlider
            title={trailingTitle}
            // The slider's full width is the maximum trailing distance.
            fraction={fraction && maxFraction > 0 ? fraction / maxFraction : fraction}
            isInvalid={isTooFar}
            onMoved={(position) =>
              onInputsChanged({ trailingSlider: position * maxFraction, trailingSource: 'slider' })
            }
          />
        </>
      )}
    </>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  switch: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { fontSize: 12 },
});
