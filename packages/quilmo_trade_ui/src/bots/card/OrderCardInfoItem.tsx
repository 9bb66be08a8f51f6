/*
 * Stacks a small title over a medium-weight value in one cell, with colours from the theme.
 */
import { useColours } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { type FlexAlignType, StyleSheet, View } from 'react-native';
import { OrderCardText } from '../../kit/text/OrderCardText';

interface OrderCardInfoItemProps {
  title: string;
  value: string;
  /**
   * Places the title as well as the value, because it aligns the whole cell. The value's own lines
   * stay left-aligned, which shows when a long value wraps.
   */
  alignItemsValue?: FlexAlignType;
}

/** A value below its title, on the cards of the oldest bot types. */
export const OrderCardInfoItem = memo(function OrderCardInfoItem({
  title,
  value,
  alignItemsValue = 'center',
}: OrderCardInfoItemProps) {
  const { text, textSoft } = useColours();
  return (
    <View style={[styles.cell, { alignItems: alignItemsValue }]}>
      <OrderCardText fontSize={10} color={textSoft}>
        {title}
      </OrderCardText>
      <OrderCardText
        fontFamily="medium"
        fontSize={12}
        color={text}
        textAlign="left"
        style={styles.value}
      >
        {value}
      </OrderCardText>
    </View>
  );
});

const styles = StyleSheet.create({ cell: { marginTop: 8 }, value: { marginTop: 3 } });
