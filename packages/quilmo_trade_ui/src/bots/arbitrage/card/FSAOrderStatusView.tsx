/*
 * Draws the progress panel over a bot's card and, for steps that trade, a row with the price gap
 * limit. The order and the live gap go through gapHint and arbitrageStep, which decide the text,
 * the progress value and whether the limit can be changed. Without a step nothing is drawn and the
 * card stays uncovered. The buttons in the row either ask the host to open the limit sheet or
 * start the stop flow for the current step.
 */
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { useContext } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { OrderCardText } from '../../../kit/text/OrderCardText';
import speedOnDark from '../../../resource/images/girdV2kv/order_close_top_speed_black.png';
import speedOnLight from '../../../resource/images/girdV2kv/order_close_top_speed_white.png';
import { CardVisibleContext } from '../../card/cardClock';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { useStopLabel } from '../../card/cardTitle';
import type { OrderCardProps } from '../../card/OrderCardProps';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { ProgressPanel } from '../../card/ProgressPanel';
import { useStopPicture } from '../../card/stopPicture';
import { stopArbitrageStep } from '../../stop/arbitrageStopFlows';
import { useFirstPress } from '../../stop/useFirstPress';
import { arbitrageOf } from '../../types/arbitrageOf';
import { FSAOrderAction } from '../../types/tradeEnums';
import { isOpeningSide } from '../gapLimit';
import { useBotGap } from '../useBotGap';
import { arbitrageStep } from './arbitrageSteps';
import { gapHint } from './gapHint';
import { useLimitText } from './useLimitText';

/**
 * Shared with the coin-margined status view, so ArbitrageCardView can mount either one through its
 * StatusView prop.
 */
export interface FSAOrderStatusViewProps
  extends Pick<OrderCardProps, 'fetchOrderBooks' | 'tradeApi' | 'futureApi' | 'onFSAOrderAction'> {
  order: WrappedCardProps['exchangeOrder'];
  /** The height of the warning above the card's header, which this view must not cover. */
  extraTipHeight?: number;
  onCancelClick?: OrderCardProps['onOrderCancel'];
}

interface RoundButtonProps {
  name: string;
  picture: ImageSourcePropType;
  onPress: () => void;
}

/**
 * The button holds only a picture, so its name is given as the label for screen readers. The
 * hitSlop widens the touch area by 5 on each side.
 */
const RoundButton = ({ name, picture, onPress }: RoundButtonProps) => (
  <TouchableOpacity onPress={onPress} aria-label={name} hitSlop={5}>
    <Image source={picture} style={styles.button} />
  </TouchableOpacity>
);

/**
 * Covers the card of a bot while it opens, closes or changes its position, and shows the progress.
 */
export const FSAOrderStatusView = ({
  order,
  extraTipHeight,
  fetchOrderBooks,
  tradeApi,
  futureApi,
  onFSAOrderAction,
  onCancelClick,
}: FSAOrderStatusViewProps) => {
  const $st = useStr();
  const theme = useTheme();
  const stopPicture = useStopPicture();
  const stopLabel = useStopLabel();
  const bot = arbitrageOf(order);
  const isVisible = useContext(CardVisibleContext);
  // Order books are needed only while the card is visible. The side matters because opening and
  // closing trade in opposite directions.
  const { gap } = useBotGap(order, fetchOrderBooks, {
    isOpening: isOpeningSide(order),
    isEnabled: isVisible,
  });
  const limit = useLimitText(order);
  // Does nothing unless the host supplied both a trade API and a cancel handler, since the stop
  // flow needs the two together.
  const stop = useFirstPress(() => {
    if (!tradeApi || !onCancelClick) return;
    const apis = { tradeApi, futureApi, fetchOrderBooks, onFSAOrderAction };
    stopArbitrageStep({ order, onCancelClick, $st, theme, ...apis });
  });

  // The hint starts with a line break because tradingStep appends it to its content. Other steps
  // ignore it.
  const { direction, isWaiting } = gapHint(order, gap);
  const hint = isWaiting ? `\n ${$st('fsa_order_adjust_position_tip')}` : '';
  const step = bot && arbitrageStep({ $st, order, bot, gap, hint });
  // Returns only after all hooks have run. A step exists only if there is a bot, so bot is defined
  // below.
  if (!step) return null;
  const { title: text, content: detail, value } = step;
  // Stopping applies to opening, adding and reducing. A bot that is closing keeps the limit button
  // but gets no stop button.
  const canStop = bot.openingPosition || bot.addingPosition || bot.reducingPosition;
  return (
    <ProgressPanel progress={{ text, detail, value }} extraTipHeight={extraTipHeight}>
      {step.showGapChange && limit !== UNKNOWN_FIGURE && (
        <View style={[styles.limit, { borderColor: theme.c_F2F4F7_26282C }]}>
          <OrderCardText
            fontSize={11}
            lineHeight={16}
            color={theme.c_6E727D_1}
            style={styles.limitText}
          >
            {$st('fsa_order_status_step_bottom', { direction, value: limit })}
          </OrderCardText>
          <RoundButton
            name={$st('fas_price_diff_contrl')}
            picture={theme.isLight ? speedOnLight : speedOnDark}
            onPress={() => onFSAOrderAction?.({ type: FSAOrderAction.adjustDifferential, order })}
          />
          {canStop && (
            <RoundButton name={`${stopLabel}, ${text}`} picture={stopPicture} onPress={stop} />
          )}
        </View>
      )}
    </ProgressPanel>
  );
};

const styles = StyleSheet.create({
  limit: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 12,
    paddingVertical: 12,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  limitText: { flex: 1 },
  button: { width: 34, height: 34 },
});
