/*
 * Draws the fields, figures and button of the DCA form. It holds no state: the inputs come from
 * the parent, and each edit goes back as a partial change. The entered cost is first cut to the
 * pair's decimals, and that cut text then feeds the field, the weekly cost, the error and the
 * order, so all of them agree on one amount.
 */
import { decimalText, type ExchangeSymbol, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { DCATradeUtils } from '@kestrelvane/trade_processors';
import { coloursOf } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { TradeButton } from '../../../kit/buttons/TradeButton';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';
import { NumberInputParseValue } from '../../../kit/inputs/NumberInputParseValue';
import { TouchableList } from '../../../kit/selectors/TouchableList';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import type { BaseTradingProps } from '../../create/BaseTradingProps';
import { FigureRow } from '../../create/FigureRow';
import { intervalOptions } from '../../create/intervalOptions';
import { type DCAInputs, FREQUENCIES } from './dcaInputs';

interface DCATradingItemProps extends Pick<BaseTradingProps, 'themeData' | '$st'> {
  /** The pair of the coin and USDT; undefined until it is loaded. */
  symbol?: ExchangeSymbol;
  /** The user's available balance of USDT. */
  balance: number;
  /**
   * The lowest cost of one purchase. A value of 0 is shown as "--".
   */
  minCost: number;
  inputs: DCAInputs;
  /**
   * Receives just the edited field; the parent merges it into the others.
   */
  onInputsChanged: (changes: Partial<DCAInputs>) => void;
  /**
   * Gets the cost after it was cut to the pair's decimals, not the raw input.
   */
  onCreateOrder: (interval: number, invest: string) => void;
}

export const DCATradingItem = ({
  themeData,
  $st,
  symbol,
  balance,
  minCost,
  inputs,
  onInputsChanged,
  onCreateOrder,
}: DCATradingItemProps) => {
  // These defaults let the user type before the pair is loaded.
  const { precision = 2, quote = 'USDT' } = symbol ?? {};
  const colours = coloursOf(themeData);
  // The options are built again only when `$st` changes, not on each key press.
  const frequencies = useMemo(() => intervalOptions(FREQUENCIES, $st), [$st]);
  const { interval } = inputs;
  // Cuts the cost of a purchase to the pair's decimals. These may have been unknown when the user
  // entered it.
  const invest = NumberInputParseValue(inputs.invest, false, precision);
  // With 10.01 USDT every 3600 seconds, a week has 168 purchases and costs 1681.68 USDT.
  const perWeek = DCATradeUtils.useInvestPerWeek(interval, invest, precision);
  // The note needs a text that isn't empty, while the button takes anything but undefined as an
  // error. The press handler doesn't look at the error, so the parent has to check again.
  const error = DCATradeUtils.useError(invest, interval, minCost, balance, precision, $st);

  const figure = (value: number) => (value ? decimalText(value) : '--');
  const minText = $st('trade_invest_range_min', { min: figure(minCost) });
  // For a copied bot with an interval that isn't offered, such as 7200 seconds, `findIndex` gives
  // -1 and no option is active. The interval itself stays in the inputs until the user picks
  // another.
  return (
    <>
      <View>
        <PText style={[styles.title, { color: colours.text }]}>
          {$st('strateg_Investment_Frequency')}
        </PText>
        <TouchableList
          theme={themeData}
          options={frequencies}
          activeIndex={frequencies.findIndex(({ value }) => value.value === interval)}
          defaultSubValue={interval}
          onItemPress={(_index, { value }) => onInputsChanged({ interval: value.value })}
        />
      </View>
      <LabelInput2
        label={`${$st('dca_investment_per_time')}(${minText} ${quote})`}
        value={invest}
        onTextChanged={(input) => onInputsChanged({ invest: input })}
        precision={precision}
      />
      <FigureRow
        title={$st('strateg_Investment_per_week')}
        value={`${figure(perWeek)} ${quote}`}
        isStrong
      />
      <FigureRow
        title={`${$st('grid_balance_available')} :`}
        value={`${NumberCommonUtils.toBalance(balance)} ${quote}`}
        isStrong
      />
      {error ? <PText style={[styles.note, { color: colours.warning }]}>{error}</PText> : null}
      <PText style={[styles.note, { color: colours.textSoft }]}>
        {$st('bot_trading_investment_hint_title')}
      </PText>
      <TradeButton
        text={$st('trade_create')}
        isError={error !== undefined}
        onPress={() => onCreateOrder(interval, invest)}
      />
    </>
  );
};

const styles = StyleSheet.create({
  title: { fontSize: 14, fontWeight: Constants.bold },
  note: { fontSize: 12, lineHeight: 18 },
});
