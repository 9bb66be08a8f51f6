/*
 * Shows a title above a value as one cell in a row of figures. Both texts keep to one line and
 * shrink to fit, so a long number does not make the row higher.
 */
import { Text, useColours } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../kit/text/Constants';

interface OrderFigureProps {
  title: string;
  value: string;
  /** The width relative to the other figures of the row. */
  flexGrow?: number;
  /**
   * Aligns both texts to the right, for the last cell of a row.
   */
  atEnd?: boolean;
}

export const OrderFigure = ({ title, value, flexGrow = 1, atEnd }: OrderFigureProps) => {
  const colours = useColours();
  const alignment = atEnd && styles.atEnd;
  return (
    <View style={[styles.cell, { flexGrow }]}>
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        style={[styles.title, alignment, { color: colours.textFaint }]}
      >
        {title}
      </Text>
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        style={[styles.value, alignment, { color: colours.text }]}
      >
        {value}
      </Text>
    </View>
  );
};

/**
 * With a basis of 0 the widths follow flexGrow and not the texts: 1.5, 1 and 1 give the first cell
 * 3/7 of the space.
 */
const styles = StyleSheet.create({
  cell: { flexBasis: 0, minWidth: 0 },
  atEnd: { textAlign: 'right' },
  title: { fontSize: 11, lineHeight: 15 },
  value: { marginTop: 2, fontSize: 13, lineHeight: 18, fontWeight: Constants.bold },
});
