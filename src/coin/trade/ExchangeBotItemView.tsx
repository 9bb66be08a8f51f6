/*
 * Draws one row for a running grid bot, with its investment, transaction count and profit. The
 * pair's ticker passes through `liveTicker` before its price reaches `botFigures`, which values
 * the order at that price or, without one, keeps the figures that came with the order.
 */
import { type ExchangeOrder, liveTicker, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { Text, useStn, useStr, useStyle } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';
import { Pressable, View } from 'react-native';
import { useTicker } from '../../markets/live/useTicker';
import { AppRouterName } from '../../navigation/routeNames';
import { AutoFitText } from '../../widgets/AutoFitText';
import { IconCoinMarket } from '../../widgets/IconCoinMarket';
import { botFigures } from './botFigures';
import { createBotStyles } from './botStyles';

interface ExchangeBotItemViewProps {
  exchange: string;
  base: string;
  quote: string;
  exchangeOrder: ExchangeOrder;
}

/** A running bot of the pair. A tap opens the bot's details. */
export const ExchangeBotItemView = ({
  exchange,
  base,
  quote,
  exchangeOrder,
}: ExchangeBotItemViewProps) => {
  const str = useStr();
  const stn = useStn();
  const styles = useStyle(createBotStyles);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const ticker = useTicker(exchange, base, quote);
  // Undefined without a ticker, and also for a ticker that `liveTicker` turns down, such as one
  // stored by an earlier run.
  const latest = liveTicker(ticker)?.latest;
  // Depends on the price and not on the ticker object, so a new ticker with the same price doesn't
  // value the order again.
  const { invested, profit, percent, transactions } = useMemo(
    () => botFigures(exchangeOrder, latest),
    [exchangeOrder, latest],
  );
  // A profit of exactly 0 gets the colour of a rise.
  const colour = profit.lessThan(0) ? styles.fall : styles.rise;

  // The pair comes from the order itself and not from the props, so it agrees with the `orderInfo`
  // sent along.
  const open = () =>
    navigation.navigate(AppRouterName.GridProDetail, {
      base: exchangeOrder.base,
      quote: exchangeOrder.quote,
      orderId: exchangeOrder.id,
      orderInfo: exchangeOrder,
      keyId: exchangeOrder.key_id,
      orderType: exchangeOrder.orderType,
    });

  // The icon takes the full name from the unfiltered ticker, since a name doesn't go out of date
  // as a price does. `percent` is already multiplied by 100: a profit of 5 on an investment of 50
  // arrives here as 10.
  return (
    <Pressable style={styles.row} role="button" onPress={open}>
      <View style={[styles.first, styles.bot]}>
        <IconCoinMarket target={base} size={28} extra={ticker?.fullName} />
        <View style={styles.name}>
          <AutoFitText style={styles.strong}>{exchangeOrder.symbol}</AutoFitText>
          <Text style={styles.faint}>{str('order_type_grid')}</Text>
        </View>
      </View>
      <View style={styles.first}>
        <AutoFitText
          style={[styles.strong, styles.right]}
        >{`${stn(invested)} ${quote}`}</AutoFitText>
        <Text style={[styles.faint, styles.right]}>{transactions}</Text>
      </View>
      <View style={styles.first}>
        <AutoFitText style={[styles.strong, styles.right, colour]}>
          {`${stn(profit)} ${quote}`}
        </AutoFitText>
        <Text style={[styles.faint, styles.right, colour]}>
          {NumberCommonUtils.toPercent(percent)}
        </Text>
      </View>
    </Pressable>
  );
};
