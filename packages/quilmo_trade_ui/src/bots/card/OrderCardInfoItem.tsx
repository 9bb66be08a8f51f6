import { useColours } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { type FlexAlignType, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { OrderCardText } from '../../kit/text/OrderCardText';

interface OrderCardInfoItemProps {
  title: string;
  value: string;
  descColor?: string;
  alignItemsValue?: FlexAlignType;
  valueTextAlign?: TextStyle['textAlign'];
  titleStyle?: StyleProp<TextStyle>;
  valueStyle?: StyleProp<TextStyle>;
}

/** A value below its title, on the cards of the oldest bot types. */
export const OrderCardInfoItem = memo(function OrderCardInfoItem({
  title,
  value,
  descColor,
  alignItemsValue = 'center',
  valueTextAlign = 'left',
  titleStyle,
  valueStyle,
}: OrderCardInfoItemProps) {
  const { text, textSoft } = useColours();
  return (
    <View style={[styles.cell, { alignItems: alignItemsValue }]}>
      <OrderCardText fontSize={10} color={textSoft} style={titleStyle}>
        {title}
      </OrderCardText>
      <OrderCardText
        fontFamily="medium"
        fontSize={12}
        color={descColor ?? text}
        textAlign={valueTextAlign}
        style={[styles.value, valueStyle]}
      >
        {value}
      </OrderCardText>
    </View>
  );
});

const styles = StyleSheet.create({ cell: { marginTop: 8 }, value: { marginTop: 3 } });
