/*
 * Shows the side of an order as a short word on a coloured badge, in the colour for rising prices
 * for a purchase and for falling prices for a sale.
 */
import { ExchangeOrderSide } from '@kestrelvane/trade_lib';
import { Text, useColours, useStr } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../kit/text/Constants';

export const SideBadge = ({ side }: { side?: ExchangeOrderSide }) => {
  const str = useStr();
  const { rise, fall, onBrand } = useColours();
  // A missing side is shown as a sale.
  const isBuy = side === ExchangeOrderSide.buy;
  return (
    <View style={[styles.badge, { backgroundColor: isBuy ? rise : fall }]}>
      <Text numberOfLines={1} style={[styles.text, { color: onBrand }]}>
        {str(isBuy ? 'order_circle_buy' : 'order_circle_sell')}
      </Text>
    </View>
  );
};

/**
 * The width is only a minimum, so a longer word widens the badge.
 */
const styles = StyleSheet.create({
  badge: {
    minWidth: 34,
    height: 20,
    paddingHorizontal: 5,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
  },
  text: { fontSize: 11, fontWeight: Constants.bold },
});
