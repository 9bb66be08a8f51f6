/*
 * Renders the ladder form and leaves its state and calculations to `useLadder`. Edits go out
 * through `change`, and the fields show the values that come back in `params`, so the text field
 * for the amount and the slider stay in step. A tap on the button calls `submit`, which checks the
 * inputs, asks about a far price and places the orders. The side decides the colours, the button's
 * text and the coin in which the balance is shown.
 */
import { ExchangeOrderSide } from '@kestrelvane/trade_lib';
import type { LeverageCoinInfo } from '@kestrelvane/trade_processors';
import { coloursOf } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { CreateButton } from '../../../kit/buttons/CreateButton';
import { BasicInput } from '../../../kit/inputs/BasicInput';
import { RadioButton } from '../../../kit/selectors/RadioButton';
import { PText } from '../../../kit/text/PText';
import { FractionSlider } from '../../../kit/widgets/FractionSlider';
import { BalanceInfoRow } from '../../create/BalanceInfoRow';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { showLeverageCoinLimitInfo } from '../../create/showLeverageCoinLimitInfo';
import { investmentNote } from '../../gridKit/form/investmentLabel';
import { GridTypeList } from './useGridType';
import { useLadder } from './useLadder';

interface SeparateTradingProps
  extends Pick<
    BaseTradingProps,
    'themeData' | '$st' | 'symbol' | 'ticker' | 'balance' | 'tradeAPI' | 'prepareCreateOrder'
  > {
  /**
   * Also part of the origin of the inputs in `useLadder`: changing it while the form is open
   * empties the price, count and amount fields.
   */
  side: ExchangeOrderSide;
  /** How much of a leveraged token the user may buy and hold; undefined for all other coins. */
  leverageCoinInfo?: LeverageCoinInfo;
}

/**
 * Makes a colour like "#1a2b3c" faint when it is appended: the alpha value in hexadecimal digits.
 */
const FAINT_ALPHA = '30';

/** The form that buys or sells with a ladder of limit orders. No page of this app offers it. */
export const SeparateTrading = (props: SeparateTradingProps) => {
  const { themeData, $st, side, symbol, leverageCoinInfo } = props;
  // `precision` applies to the two price inputs and `amount` to the quantity per order; the count
  // input uses 0 instead, for whole numbers.
  const { baseDisplay, quote, precision, amount } = symbol;
  const { params, change, gridType, setGridType, submit } = useLadder({
    ...props,
    // Gives the price of this render. `useLadder` reads it for the parameters and again in
    // `submit`, as the reference for the far price check.
    getTicker: () => props.ticker,
  });
  const colours = coloursOf(themeData);
  const isBuy = side === ExchangeOrderSide.buy;
  const sideColour = isBuy ? colours.rise : colours.fall;
  // Works only while the theme's colours have six hexadecimal digits: "#1a2b3c" becomes
  // "#1a2b3c30", about 19 % opaque. A colour name or an rgb() value would turn into an invalid
  // colour.
  const faintColour = `${sideColour}${FAINT_ALPHA}`;
  const frame = { borderColor: faintColour };

  // An empty string means that there is nothing to warn about. The text below then becomes null,
  // and the slider isn't marked as invalid.
  const warning = investmentNote(params, $st);
  // Follows the label in the placeholder of the amount input, so a search for that input must
  // match the start of the text only.
  const minText = $st('trade_invest_range_min', { min: params.minInvest });
  // The amount input and the slider set the same quantity, so each passes its `source` along with
  // the value; without it, the calculation couldn't tell which of the two to follow. The available
  // balance is in the quote coin for a purchase and in the base coin for a sale. The quota of a
  // leveraged token matters only when buying, so its tip needs both a purchase and
  // `leverageCoinInfo`.
  return (
    <View style={styles.form}>
      <View style={styles.row}>
        <BasicInput
          theme={themeData}
          placeholder={$st('trade_lower_price')}
          value={params.bottom}
          onChanged={(bottom) => change({ bottom })}
          precision={precision}
          suffixText={quote}
          style={[styles.half, frame]}
        />
        <BasicInput
          theme={themeData}
          placeholder={$st('trade_upper_price')}
          value={params.top}
          onChanged={(top) => change({ top })}
          precision={precision}
          suffixText={quote}
          style={[styles.half, frame]}
        />
      </View>
      <View style={styles.row}>
        <View role="radiogroup" style={[styles.spacing, styles.row]}>
          {GridTypeList.map((item) => {
            // For the other button this is false, and so are its style props, which React Native
            // ignores.
            const isChosen = item.type === gridType.type;
            return (
              <RadioButton
                key={item.type}
                theme={themeData}
                text={$st(item.name)}
                active={isChosen}
                onPress={() => setGridType(item)}
                style={isChosen && { backgroundColor: faintColour, borderColor: faintColour }}
                textStyle={isChosen && { color: sideColour }}
              />
            );
          })}
        </View>
        <BasicInput
          theme={themeData}
          placeholder="2-10"
          value={params.count}
          onChanged={(count) => change({ count })}
          precision={0}
          suffixText={$st('trade_grid_count')}
          style={[styles.half, frame]}
        />
      </View>
      <BalanceInfoRow title={$st('trade_vol')} content={`= ${params.volume} ${quote}`} />
      <View>
        {warning ? (
          <PText style={[styles.warning, { color: colours.warning }]}>{warning}</PText>
        ) : null}
        <BasicInput
          theme={themeData}
          placeholder={`${$st('grid_investment_quantity_per_grid')} (${minText})`}
          value={params.perAmount}
          onChanged={(perAmount) => change({ perAmount, source: 'text' })}
          precision={amount}
          suffixText={baseDisplay}
          style={frame}
        />
      </View>
      <FractionSlider
        title={$st('grid_balance_available')}
        fraction={params.investPercent}
        isInvalid={warning !== ''}
        onMoved={(investFraction) => change({ investFraction, source: 'slider' })}
      />
      <BalanceInfoRow
        title={$st('grid_balance_available')}
        content={`${params.available} ${isBuy ? quote : baseDisplay}`}
        isShowTips={isBuy && leverageCoinInfo !== undefined}
        tipsShowText={`${leverageCoinInfo?.quota || 0} USDT`}
        onTipsPress={() => showLeverageCoinLimitInfo(leverageCoinInfo, $st, themeData)}
      />
      <CreateButton
        text={$st(isBuy ? 'separate_buy' : 'separate_sell')}
        bgColor={sideColour}
        onPress={submit}
      />
    </View>
  );
};

/**
 * `spacing` and `half` share a row as 1.5 to 1: of 408 points, 8 go to the gap, 240 to the spacing
 * buttons and 160 to the count. Two `half` inputs split their row evenly.
 */
const styles = StyleSheet.create({
  form: { gap: 16 },
  row: { flexDirection: 'row', gap: 8 },
  half: { flex: 1 },
  spacing: { flex: 1.5 },
  warning: { marginBottom: 4, fontSize: 12, textAlign: 'right' },
});
