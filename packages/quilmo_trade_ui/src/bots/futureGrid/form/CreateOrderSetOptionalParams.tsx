/*
 * Draws three price fields for the optional settings of a futures grid. The texts and their
 * setters belong to the parent, so nothing is stored or checked here.
 */
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { LabelInput2 } from '../../../kit/inputs/LabelInput2';

interface OptionalParamsProps {
  $st: Str;
  /**
   * Its precision goes to all three fields, with 0 if the pair has none.
   */
  symbol: ExchangeSymbol;
  /** The price at which the grid starts. */
  conditional: string;
  setConditional: (text: string) => void;
  stopLoss: string;
  setStopLoss: (text: string) => void;
  takeProfit: string;
  setTakeProfit: (text: string) => void;
}

export const CreateOrderSetOptionalParams = ({
  $st,
  symbol,
  conditional,
  setConditional,
  stopLoss,
  setStopLoss,
  takeProfit,
  setTakeProfit,
}: OptionalParamsProps) => {
  // This is a plain function and not a component. A component defined here would be a new type in
  // each render, so React would recreate the fields and the user would lose the focus while
  // typing.
  const price = (label: string, value: string, onTextChanged: (text: string) => void) => (
    <LabelInput2
      label={$st(label)}
      value={value}
      onTextChanged={onTextChanged}
      precision={symbol.precision ?? 0}
    />
  );
  return (
    <View style={styles.block}>
      {price('trade_conditional', conditional, setConditional)}
      {price('trade_stop_loss', stopLoss, setStopLoss)}
      {price('trade_take_profit', takeProfit, setTakeProfit)}
    </View>
  );
};

const styles = StyleSheet.create({ block: { gap: 18 } });
