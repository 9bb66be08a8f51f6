/*
 * Draws one coin as a pressable row that works as a checkbox in a multiple choice and as a radio
 * button in a single one. In a multiple choice the parent owns the selection, and the row only
 * shows it and reports presses. In a single choice the row remembers its own press, so that the
 * mark appears without a change of the parent's props.
 */
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { coloursOf, type ThemeData, useStyle, useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../../kit/text/Constants';
import { IconCoinMarket } from '../../../kit/text/IconCoinMarket';
import { PText } from '../../../kit/text/PText';
import circleSelected from '../../../resource/images/circle_selected.png';
import selected from '../../../resource/images/ic_selected.png';
import unselected from '../../../resource/images/ic_unselected.png';

interface SRMultiChooseCoinItemProps {
  symbol: ExchangeSymbol;
  onPress: (symbol: ExchangeSymbol) => void;
  isSelect?: boolean;
  /**
   * Whether the basket is full. An unselected row then looks disabled, but a press still explains
   * why.
   */
  disableWhileNotSelect?: boolean;
  /**
   * Whether the user can select several coins. Otherwise a press on a coin completes the choice.
   */
  isMultiple?: boolean;
}

export const SRMultiChooseCoinItem = ({
  symbol,
  onPress,
  isSelect = false,
  disableWhileNotSelect = false,
  isMultiple = true,
}: SRMultiChooseCoinItemProps) => {
  const { isLight } = useTheme();
  const styles = useStyle(createStyles);
  const [isPressed, setPressed] = useState(false);
  // A single choice ignores `isSelect` here: the mark follows the press alone, and nothing in this
  // row takes it back.
  const isChosen = isMultiple ? isSelect : isPressed;
  // Selected rows stay fully visible in a full basket, because a press on them still removes the
  // coin and makes room for another.
  const isDimmed = disableWhileNotSelect && !isSelect;
  const { base, baseDisplay, isLeverage } = symbol;

  // Runs for a dimmed row too, since the row is never disabled. With `toggle` from
  // `useCoinSelection` as `onPress`, that press leads to the message about the maximum.
  const press = () => {
    setPressed(true);
    onPress(symbol);
  };
  const radio = isChosen ? (
    <Image source={circleSelected} style={[styles.mark, styles.full]} />
  ) : (
    <View style={[styles.mark, styles.ring]} />
  );
  return (
    <Pressable
      role={isMultiple ? 'checkbox' : 'radio'}
      aria-checked={isChosen}
      aria-label={baseDisplay}
      onPress={press}
      style={[styles.row, isChosen && (isLight ? styles.chosen : styles.chosenInDark)]}
    >
      <View style={[styles.coin, isDimmed && styles.dimmed]}>
        <IconCoinMarket target={base} size={24} isLeverage={isLeverage} />
        <PText style={styles.name}>{baseDisplay}</PText>
      </View>
      <View style={isDimmed && styles.dimmedMark}>
        {isMultiple ? (
          <Image source={isChosen ? selected : unselected} style={styles.mark} />
        ) : (
          radio
        )}
      </View>
    </Pressable>
  );
};

/**
 * Unselected rows have a border in their own background colour. It can't be seen, but it keeps the
 * row's content from moving by a pixel when a selection colours the border.
 */
const createStyles = (theme: ThemeData) => {
  const { text, surface, edge, brand } = coloursOf(theme);
  return StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      height: 60,
      marginHorizontal: 15,
      marginBottom: 8,
      paddingHorizontal: 15,
      borderWidth: 1,
      borderColor: surface,
      borderRadius: 12,
      backgroundColor: surface,
    },
    chosen: { borderColor: '#FFE2D4', backgroundColor: '#FFF' },
    chosenInDark: { borderColor: '#FF7028', backgroundColor: '#2F1C13' },
    coin: { flex: 1, flexDirection: 'row', alignItems: 'center' },
    name: { marginLeft: 10, fontSize: 15, fontWeight: Constants.bold, color: text },
    dimmed: { opacity: 0.2 },
    dimmedMark: { opacity: 0.3 },
    mark: { width: 20, height: 20 },
    full: { tintColor: brand },
    ring: { borderWidth: 2, borderRadius: 10, borderColor: edge },
  });
};
