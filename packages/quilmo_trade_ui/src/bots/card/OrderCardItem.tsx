/*
 * Draws one labelled figure on a bot's card: a title row above a value row, both inside one
 * pressable area. `alignItemsValue` sets the side on which both rows sit and, by default, how the
 * value's text aligns. The title is drawn either as plain styled text or by `OrderItemWithBadge`,
 * depending on `titleStyle`.
 */
import { useColours } from '@kestrelvane/ui_base';
import { memo } from 'react';
import {
  type FlexAlignType,
  Image,
  type ImageSourcePropType,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
} from 'react-native';
import { Constants } from '../../kit/text/Constants';
import { OrderCardText } from '../../kit/text/OrderCardText';
import { CoverablePressable } from '../../kit/widgets/Coverable';
import orderKline from '../../resource/images/icon/order_Kline.png';
import { FIGURE_LINE, LABEL_LINE, OrderItemWithBadge } from './OrderItemWithBadge';

interface OrderCardItemProps {
  title?: string;
  value?: string;
  /**
   * If omitted, the item looks stopped: the value is faint and its icon is hidden.
   */
  isRunning?: boolean;
  alignItemsValue?: FlexAlignType;
  badgeTitle?: string;
  valueTextAlign?: TextStyle['textAlign'];
  /** An icon beside the value, shown only while the bot runs. */
  valueWithIcon?: ImageSourcePropType;
  onClickAction?: () => void;
  /** Adds a chart icon to the title. */
  titleWithIcon?: boolean;
  valueSize?: number;
  /**
   * Switches to the plain title, which ignores `badgeTitle`, `titleColor` and `titleRoom`.
   */
  titleStyle?: StyleProp<TextStyle>;
  /**
   * Colours the badge too; the faint text colour is the default.
   */
  titleColor?: string;
  /**
   * The width that the title must fit into, if necessary in a smaller font. By default, a third of
   * the card.
   */
  titleRoom?: number;
}

/**
 * The default of `valueTextAlign` reads `alignItemsValue`, so it must come after it in the
 * parameter list. With `flex-end` the text aligns right; with the default `center` it stays
 * undefined. An explicit value wins over both.
 */
export const OrderCardItem = memo(function OrderCardItem({
  title,
  value,
  isRunning,
  alignItemsValue = 'center',
  badgeTitle,
  valueTextAlign = alignItemsValue === 'flex-end' ? 'right' : undefined,
  valueWithIcon,
  onClickAction,
  titleWithIcon,
  valueSize = 14,
  titleStyle,
  titleColor,
  titleRoom,
}: OrderCardItemProps) {
  const { text, textFaint } = useColours();
  // The plain title uses `LABEL_LINE` and the value uses `FIGURE_LINE` as fixed line heights, so a
  // different `valueSize` does not change the height of a line.
  return (
    <CoverablePressable onPress={onClickAction} style={{ alignItems: alignItemsValue }}>
      <View style={[styles.row, alignItemsValue === 'flex-end' && styles.atEnd]}>
        {titleStyle ? (
          <OrderCardText fontSize={11} lineHeight={LABEL_LINE} color={textFaint} style={titleStyle}>
            {title}
          </OrderCardText>
        ) : (
          <OrderItemWithBadge
            title={title}
            badgeTitle={badgeTitle}
            titleColor={titleColor ?? textFaint}
            badgeColor={titleColor ?? textFaint}
            room={titleRoom}
            isAtEnd={alignItemsValue === 'flex-end'}
          />
        )}
        {titleWithIcon && <Image source={orderKline} style={styles.icon} />}
      </View>
      <View style={[styles.row, styles.value]}>
        <OrderCardText
          fontSize={valueSize}
          lineHeight={FIGURE_LINE}
          color={isRunning ? text : textFaint}
          textAlign={valueTextAlign}
          style={styles.bold}
        >
          {value}
        </OrderCardText>
        {isRunning && valueWithIcon && <Image source={valueWithIcon} style={styles.icon} />}
      </View>
    </CoverablePressable>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  // Lets a title that is wider than its cell extend to the left, where there is room.
  atEnd: { justifyContent: 'flex-end' },
  value: { marginTop: 2 },
  bold: { flexShrink: 1, fontWeight: Constants.bold },
  icon: { width: 16, height: 16, marginLeft: 2 },
});
