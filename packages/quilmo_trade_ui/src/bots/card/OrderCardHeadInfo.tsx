/*
 * Draws the head of a bot's card: an icon, the title with an optional buy or sell mark, and a line
 * with the running time and a date. The bot's type decides which icon and which mark appear, and
 * `isRunning` decides the title's colour and which date is shown. The props that identify and time
 * the bot are gathered in `bot` and handed on whole to `cardTitle` and `RunningTime`.
 */
import {
  ExchangeOrderSide,
  ExchangeOrderType,
  SmartRebalanceSubType,
} from '@kestrelvane/trade_lib';
import { useColours, useDateFormatter, useStr } from '@kestrelvane/ui_base';
import { memo } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { Constants } from '../../kit/text/Constants';
import { IconCoinMarket } from '../../kit/text/IconCoinMarket';
import { OrderCardText } from '../../kit/text/OrderCardText';
import { botTypesIcon } from '../types/tradeEnums';
import { UNKNOWN_FIGURE } from './cardPriced';
import { cardTitle, type TitleParts } from './cardTitle';
import { RunningTime, type RunningTimeProps } from './RunningTime';

interface OrderCardHeadInfoProps extends RunningTimeProps, TitleParts {
  base: string;
  /**
   * Read only for `SL_Pro` bots. Any value but `sell`, undefined included, is shown as a buy.
   */
  side?: ExchangeOrderSide;
  /** Whether a trailing-stop bot already has its coins, so that it only has to sell them. */
  haveBase?: boolean;
  isLeverage?: boolean;
}

/**
 * `memo` compares props shallowly, so a parent should pass stable values for it to save renders.
 */
export const OrderCardHeadInfo = memo(function OrderCardHeadInfo({
  base,
  side,
  haveBase,
  isLeverage,
  ...bot
}: OrderCardHeadInfoProps) {
  const { text, textSoft, textFaint, rise, fall } = useColours();
  const $st = useStr();
  const dateFormatter = useDateFormatter();
  const { orderType, subType, isRunning, timestamp, closeTimestamp } = bot;
  // A running bot shows when it was created, a stopped one when it closed. A missing or zero time
  // is shown as `UNKNOWN_FIGURE` instead of being formatted.
  const time = isRunning ? timestamp : closeTimestamp;
  const titleColor = isRunning ? text : textSoft;
  // Only `SR` bots get an icon by subtype, with `double_coins` as the default. For others this is
  // undefined, and the coin icon of `base` is drawn instead.
  const rebalanceIcon =
    orderType === ExchangeOrderType.SR
      ? botTypesIcon[subType ?? SmartRebalanceSubType.double_coins]
      : undefined;
  // The mark of a trailing-stop bot stands before the title and follows `haveBase`: true gives the
  // sell text in the `fall` colour, false or undefined the buy text in `rise`. The mark of an
  // `SL_Pro` bot stands after the title, in the title's colour. Only the title has `flexShrink`,
  // so a long name gives way and the marks keep their width.
  return (
    <View style={styles.head}>
      {rebalanceIcon ? (
        <Image source={rebalanceIcon} style={styles.icon} />
      ) : (
        <IconCoinMarket target={base} size={28} isLeverage={isLeverage} />
      )}
      <View style={styles.texts}>
        <View style={styles.title}>
          {orderType === ExchangeOrderType.trailingStop && (
            <OrderCardText fontSize={12} color={haveBase ? fall : rise} style={styles.bold}>
              {`(${$st(haveBase ? 'trading_sell' : 'trading_buy')}) `}
            </OrderCardText>
          )}
          <OrderCardText
            role="heading"
            fontFamily="medium"
            fontSize={14}
            color={titleColor}
            style={styles.name}
          >
            {cardTitle(bot, $st)}
          </OrderCardText>
          {orderType === ExchangeOrderType.SL_Pro && (
            <OrderCardText fontSize={14} color={titleColor} style={styles.bold}>
              {` (${$st(side === ExchangeOrderSide.sell ? 'trading_sell' : 'trading_buy')})`}
            </OrderCardText>
          )}
        </View>
        <OrderCardText fontSize={10} color={textFaint} numberOfLines={1} style={styles.time}>
          <RunningTime {...bot} />
          {`(${time ? dateFormatter.year_second(time) : UNKNOWN_FIGURE} ${$st(
            isRunning ? 'grid_pro_created' : 'grid_pro_closed',
          )})`}
        </OrderCardText>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center' },
  icon: { width: 28, height: 28 },
  texts: { flex: 1, marginLeft: 8 },
  title: { flexDirection: 'row', alignItems: 'center' },
  name: { flexShrink: 1 },
  bold: { fontWeight: Constants.bold },
  time: { marginTop: 2 },
});
