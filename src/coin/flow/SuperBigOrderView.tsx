/*
 * Shows a coin's biggest trades under a heading, with a button that opens the full list for the
 * same coin. The orders come from the parent, and this view fetches nothing itself. The header row
 * is drawn in every state and is told whether the list is loading or empty, while the rows appear
 * only once there are orders.
 */
import { Text, useColours, useStr, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import rightIcon from '../../images/icon/ic_right.png';
import { AppRouterName } from '../../navigation/routeNames';
import { BigOrderHeader } from '../bigOrders/BigOrderHeader';
import { BigOrderItemView } from '../bigOrders/BigOrderItemView';
import type { BigOrder } from '../bigOrders/useBigOrders';
import { createFlowStyles } from './flowStyles';

interface SuperBigOrderViewProps {
  base: string;
  /**
   * Undefined means still loading, and an empty array means loaded without any orders. The header
   * gets these as two separate flags, so don't replace undefined with `[]`.
   */
  bigOrders: readonly BigOrder[] | undefined;
}

export const SuperBigOrderView = ({ base, bigOrders }: SuperBigOrderViewProps) => {
  const str = useStr();
  const { brand } = useColours();
  const styles = useStyle(createFlowStyles);
  // `ParamListBase` accepts any route name and parameters, so the compiler doesn't check that the
  // target screen really takes `base`.
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  return (
    <View>
      <View style={own.header}>
        <Text style={[styles.title, own.title]} role="heading">
          {str('coin_money_super_trade')}
        </Text>
        <Pressable
          style={own.button}
          role="button"
          onPress={() => navigation.navigate(AppRouterName.CoinBigOrder, { base })}
        >
          <Text style={[own.buttonText, { color: brand }]}>
            {str('coin_money_to_big_trade_list')}
          </Text>
          <Image source={rightIcon} style={own.icon} tintColor={brand} />
        </Pressable>
      </View>
      <BigOrderHeader base={base} loading={!bigOrders} empty={bigOrders?.length === 0} />
      {bigOrders?.map((bigOrder, index) => (
        <BigOrderItemView
          // biome-ignore lint/suspicious/noArrayIndexKey: two trades of the same second may be identical
          key={`${bigOrder.tm}-${bigOrder.price}-${bigOrder.amount}-${index}`}
          bigOrder={bigOrder}
        />
      ))}
    </View>
  );
};

/**
 * These styles don't depend on the theme and are created once. The brand colour does, so it's
 * added while rendering. `flex: 1` on the title pushes the button to the right edge.
 */
const own = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1 },
  button: { height: 44, paddingRight: 10, flexDirection: 'row', alignItems: 'center' },
  buttonText: { fontSize: 12 },
  icon: { width: 20, height: 20 },
});
