import { NumberCommonUtils } from '@kestrelvane/trade_lib';
import { type ThemeData, useStn, useTheme } from '@kestrelvane/ui_base';
import { memo, useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import { Polygon, Svg } from 'react-native-svg';
import { Constants } from '../../kit/text/Constants';
import { OrderCardText } from '../../kit/text/OrderCardText';
import { botFacts } from '../types/botFacts';
import { isLeveragedGrid } from '../types/leveragedGrids';
import { CardPricedContext } from './cardPriced';
import { figureSize } from './figureSize';
import { areTitlesEnlarged, OrderItemWithBadge } from './OrderItemWithBadge';
import {
  type SummaryFigures,
  type SummaryProfit,
  showsPrice,
  summaryProfit,
} from './summaryProfit';

/** The height of the box. If its texts take several lines, it is higher. */
const HEIGHT = 64;
const PANEL_WIDTH = Constants.screenWidth / 2;
/**
 * The profit has a coloured background, whose left edge is slanted: this is the horizontal distance
 * between the ends of that edge.
 */
const SLANT = 32;
const FIGURE_SIZE = 15;
/**
 * The line height of investment and profit. It is the same for all font sizes, so that the two are
 * aligned.
 */
const FIGURE_LINE = 18;
/**
 * The widths that the investment and the profit must fit into, to the left and right of the slanted
 * edge.
 */
const LEFT_ROOM = PANEL_WIDTH - 54;
const RIGHT_ROOM = PANEL_WIDTH - 28;
const LEVERAGE_ROOM = 34;

interface RenderBorderContainerProps extends SummaryFigures {
  isRunning?: boolean;
  topLeftText?: string;
  topLeftBadgeText?: string;
  /** The investment. A single amount comes as plain digits; the separators are added here. */
  bottomLeftText?: string;
  topRightText?: string;
  topRightBadgeText?: string;
  leverage?: number;
}

interface BoxColours {
  fill?: string;
  border?: string;
  left: string;
  right: string;
  panel: string;
}

const boxColours = (
  theme: ThemeData,
  orderType: string,
  isRunning: boolean | undefined,
  { balance, isUnknown }: SummaryProfit,
): BoxColours => {
  if (!isRunning) {
    const grey = theme.c_6E727D_5C6068;
    return { border: grey, left: theme.c_AEB2BD_1, right: theme.c_FFFFFF_9AA0AA, panel: grey };
  }
  if (showsPrice(orderType)) {
    const blue = theme.c_6794EF_3969CB;
    return { fill: blue, left: '#FFFFFF', right: '#FFFFFF', panel: blue };
  }
  if (isUnknown) {
    const grey = theme.c_6E727D_5C6068;
    return { border: grey, left: theme.c_292C33_1, right: '#FFFFFF', panel: grey };
  }
  const tone = balance >= 0 ? theme.c_increase_2 : theme.c_decrease_2;
  return { border: tone, left: theme.c_292C33_1, right: '#FFFFFF', panel: tone };
};

/** The coloured background of the profit. */
const Panel = memo(function Panel({ color }: { color: string }) {
  return (
    <Svg
      width={PANEL_WIDTH}
      height={areTitlesEnlarged ? '100%' : HEIGHT}
      viewBox={`0 0 ${PANEL_WIDTH} ${HEIGHT}`}
      preserveAspectRatio="none"
      style={styles.panel}
    >
      <Polygon
        points={`${SLANT},0 ${PANEL_WIDTH},0 ${PANEL_WIDTH},${HEIGHT} 0,${HEIGHT}`}
        fill={color}
      />
    </Svg>
  );
});

/** The box on a card that shows the investment on the left and the profit on the right. */
export const RenderBorderContainer = memo(function RenderBorderContainer({
  isRunning,
  topLeftText,
  topLeftBadgeText,
  bottomLeftText = '',
  topRightText,
  topRightBadgeText,
  leverage,
  ...figures
}: RenderBorderContainerProps) {
  const theme = useTheme();
  const $stn = useStn();
  const { orderType = '' } = figures;
  const isPriced = useContext(CardPricedContext);
  const profit = summaryProfit({ isPriced, ...figures });
  const colours = boxColours(theme, orderType, isRunning, profit);
  const investment = botFacts(orderType)?.investsOneSum
    ? $stn(bottomLeftText, NumberCommonUtils.getPrecision(bottomLeftText))
    : bottomLeftText;
  const hasLeverage = Boolean(leverage) && isLeveragedGrid(orderType);
  return (
    <View
      style={[
        styles.box,
        { backgroundColor: colours.fill, borderColor: colours.border },
        colours.border !== undefined && styles.bordered,
      ]}
    >
      <Panel color={colours.panel} />
      <View style={styles.row}>
        <View style={styles.left}>
          <OrderItemWithBadge
            room={LEFT_ROOM}
            title={topLeftText}
            badgeTitle={topLeftBadgeText}
            titleColor={colours.left}
            badgeColor={colours.left}
          />
          <View style={styles.investment}>
            <OrderCardText
              fontFamily="medium"
              fontSize={figureSize(
                investment,
                hasLeverage ? LEFT_ROOM - LEVERAGE_ROOM : LEFT_ROOM,
                FIGURE_SIZE,
              )}
              lineHeight={FIGURE_LINE}
              color={colours.left}
            >
              {investment}
            </OrderCardText>
            {hasLeverage && (
              <View style={[styles.leverage, { borderColor: colours.left }]}>
                <OrderCardText fontSize={8} color={colours.left}>
                  {`${NumberCommonUtils.getFormatValueString(leverage, 1)}x`}
                </OrderCardText>
              </View>
            )}
          </View>
        </View>
        <View style={styles.right}>
          <OrderItemWithBadge
            room={RIGHT_ROOM - SLANT}
            title={topRightText}
            badgeTitle={topRightBadgeText}
            titleColor={colours.right}
            badgeColor={colours.right}
            isAtEnd
          />
          <OrderCardText
            fontFamily="medium"
            fontSize={figureSize(profit.text, RIGHT_ROOM, FIGURE_SIZE)}
            lineHeight={FIGURE_LINE}
            color={colours.right}
            textAlign="right"
            style={styles.profit}
          >
            {/* The space lets the percentage continue on the next line. */}
            {areTitlesEnlarged ? profit.text.replace('(', ' (') : profit.text}
          </OrderCardText>
        </View>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  box: { minHeight: HEIGHT, borderRadius: 12, overflow: 'hidden' },
  bordered: { borderWidth: 1 },
  panel: { position: 'absolute', top: 0, right: 0 },
  row: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 12,
    paddingVertical: 8,
  },
  left: { flexShrink: 1, maxWidth: areTitlesEnlarged ? LEFT_ROOM : undefined },
  right: { alignItems: 'flex-end', maxWidth: areTitlesEnlarged ? RIGHT_ROOM : undefined },
  investment: { flexDirection: 'row', alignItems: 'center', marginTop: 4 },
  leverage: { marginLeft: 10, paddingHorizontal: 3, borderWidth: 1, borderRadius: 3 },
  profit: { marginTop: 4 },
});
