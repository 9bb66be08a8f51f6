/*
 * Draws two radio buttons in a row, one for each order side, and passes a press to onTypeChanged.
 * It keeps no state: the marked button follows the side prop, so a press shows only after the
 * parent passes the new side back.
 */
import type { ExchangeOrderSide } from '@kestrelvane/trade_lib';
import { StyleSheet, View } from 'react-native';
import { RadioButton } from '../../../kit/selectors/RadioButton';
import type { BaseTradingProps } from '../../create/BaseTradingProps';

interface TTPTradingSelectorProps extends Pick<BaseTradingProps, 'themeData' | '$st'> {
  base: string;
  side: ExchangeOrderSide;
  onTypeChanged: (side: ExchangeOrderSide) => void;
}

/** Lets the user choose whether they hold the coins already, or the bot buys them. */
export const TTPTradingSelector = ({
  themeData,
  $st,
  base,
  side,
  onTypeChanged,
}: TTPTradingSelectorProps) => {
  const renderChoice = (value: ExchangeOrderSide, text: string) => (
    <RadioButton
      theme={themeData}
      text={text}
      active={side === value}
      onPress={() => onTypeChanged(value)}
      style={styles.button}
    />
  );
  // The buy choice is for a user without the base coin, since the bot must purchase it first; sell
  // uses coins the user holds.
  return (
    <View role="radiogroup" style={styles.row}>
      {renderChoice('buy', $st('trailing_stop_limit_have_no_base', { base }))}
      {renderChoice('sell', $st('trailing_stop_limit_have_base', { base }))}
    </View>
  );
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  button: { height: 35 },
});
