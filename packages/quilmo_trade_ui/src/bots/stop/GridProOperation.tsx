/*
 * Shows the buttons at the foot of a bot's card and starts what each of them stands for: stopping,
 * sharing, releasing profit, setting the margin, further actions, creating again or opening the
 * details. `cardActions` decides from the order which of them apply, and some also need a callback
 * or content from the card. The handlers hand the order on to a sheet, a screen or a callback and
 * keep no state of their own here.
 */
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { type ReactElement, useContext, useMemo } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../../kit/buttons/TouchableOpacity';
import { toast } from '../../kit/feedback/toast';
import { useLatestAction } from '../../kit/hooks/useLatestAction';
import { StackBottomSheetType, useAppSheet } from '../../kit/sheets/StackBottomSheetContext';
import { Constants } from '../../kit/text/Constants';
import { PText } from '../../kit/text/PText';
import { UiUtils } from '../../kit/text/UiUtils';
import { useHiddenIfCovered } from '../../kit/widgets/Coverable';
import moreOnDark from '../../resource/images/girdV2kv/fsa_more_action_black.png';
import moreOnLight from '../../resource/images/girdV2kv/fsa_more_action_white.png';
import marginOnDark from '../../resource/images/girdV2kv/grid_margin_safe_black.png';
import marginOnLight from '../../resource/images/girdV2kv/grid_margin_safe_white.png';
import releaseOnDark from '../../resource/images/girdV2kv/grid_porfit_release_black.png';
import shareOnDark from '../../resource/images/girdV2kv/grid_pro_share_black.png';
import shareOnLight from '../../resource/images/girdV2kv/grid_pro_share_white.png';
import releaseOnLight from '../../resource/images/girdV2kv/grid_profit_release_white.png';
import { CardPricedContext } from '../card/cardPriced';
import { useStopLabel } from '../card/cardTitle';
import type { OrderCardProps } from '../card/OrderCardProps';
import { useStopPicture } from '../card/stopPicture';
import { GridProfitReleaseWrap } from '../money/moneySheets';
import { DocumentaryEventType } from '../types/orderCardEnums';
import { cardActions } from './cardActions';
import { StoppingMark } from './StoppingMark';
import { startStopFlow } from './stopFlows';
import { useFirstPress } from './useFirstPress';

export interface GridProOperationProps
  extends Pick<OrderCardProps, 'tradeApi' | 'futureApi' | 'fetchOrderBooks' | 'onFSAOrderAction'> {
  order: ExchangeOrder;
  /**
   * The stop button's visibility doesn't depend on this callback, but without it a press does
   * nothing.
   */
  onCancelClick?: OrderCardProps['onOrderCancel'];
  /**
   * Without this callback the share button is left out, and the same goes for `onDetailClick` and
   * the details button.
   */
  onShareClick?: (order: ExchangeOrder) => void;
  onDetailClick?: (order: ExchangeOrder) => void;
  /** The content of the sheet with further actions of a running arbitrage or rebalance bot. */
  moreActions?: ReactElement;
  /** Whether the bot still waits for its trigger price. */
  notTriggeredGrid?: boolean;
}

interface IconButtonProps {
  /**
   * Read out by screen readers, since the button shows a picture and no text.
   */
  name: string;
  picture: ImageSourcePropType;
  onPress: () => void;
}

const IconButton = ({ name, picture, onPress }: IconButtonProps) => {
  // The row passes new arrow functions when it renders, so `onPress` itself can't be a dependency
  // of the memo below without rebuilding the button each time. `press` takes its place and has to
  // reach the latest `onPress`, or a button could act on an outdated order.
  const press = useLatestAction(onPress);
  // Returning the same element as before lets React skip the button when the card renders again,
  // for example after a price change. Whatever the element uses must therefore be in the
  // dependency list.
  return useMemo(
    () => (
      <TouchableOpacity onPress={press} aria-label={name} hitSlop={5}>
        <Image source={picture} style={styles.icon} />
      </TouchableOpacity>
    ),
    [name, picture, press],
  );
};

interface TextButtonProps {
  text: string;
  color: string;
  onPress: () => void;
}

const TextButton = ({ text, color, onPress }: TextButtonProps) => {
  const { c_F2F4F7_26282C: backgroundColor } = useTheme();
  const press = useLatestAction(onPress);
  // Both colours are dependencies, so the button is drawn anew when the theme changes, even if its
  // text stays the same.
  return useMemo(
    () => (
      <TouchableOpacity onPress={press} hitSlop={5} style={[styles.pill, { backgroundColor }]}>
        <PText style={[styles.pillText, { color }]}>{text}</PText>
      </TouchableOpacity>
    ),
    [text, color, backgroundColor, press],
  );
};

/** The row of actions at the foot of a bot's card. */
export const GridProOperation = ({
  order,
  onCancelClick,
  onShareClick,
  onDetailClick,
  moreActions,
  notTriggeredGrid = false,
  tradeApi,
  futureApi,
  fetchOrderBooks,
  onFSAOrderAction,
}: GridProOperationProps) => {
  const theme = useTheme();
  const $st = useStr();
  const sheet = useAppSheet();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const stopPicture = useStopPicture();
  const stopLabel = useStopLabel();
  const hiddenIfCovered = useHiddenIfCovered();
  // Tells whether the card has a price. Without one, the share button stays visible, but a press
  // shows a message in place of calling `onShareClick`.
  const isPriced = useContext(CardPricedContext);
  // The rules on which button applies to which state of a bot belong in `cardActions`; the row
  // below adds checks for what its own props provide.
  const actions = cardActions(order, notTriggeredGrid);
  const { isLight } = theme;

  const cancel = useFirstPress(() => {
    if (!onCancelClick) return;
    // The stop flow gets the interfaces as the card passed them, and any of these the card left
    // out arrive as undefined.
    const apis = { tradeApi, futureApi, fetchOrderBooks, onFSAOrderAction };
    startStopFlow({ order, onCancelClick, $st, theme, ...apis });
  });

  // Bots of this type can't be created again from their card. Their button stays, in another
  // colour, and a press explains this with a message.
  const isMoonBot = order.copyType === 'moon_bot';
  const openProfitRelease = () => {
    // The sheet can't work without `tradeApi`, so a press has no effect while it is missing.
    if (!tradeApi) return;
    sheet.present(
      StackBottomSheetType.custom,
      <GridProfitReleaseWrap order={order} tradeApi={tradeApi} />,
      [510],
    );
  };
  const createAgain = () => {
    if (isMoonBot) {
      toast($st('order_create_again_not_support'));
      return;
    }
    // The trade page opens its bot screen with these parameters: the type states the purpose, and
    // the whole order goes along as the model for the new bot.
    const params = { type: DocumentaryEventType.createOrder, value: order };
    navigation.navigate('TRADE', { screen: 'bot', params });
  };

  // The order of the children is the order on screen. The empty view with `flex: 1` takes up the
  // free width, which keeps the icons at the start and pushes the text buttons to the end, even
  // when one of the two groups is empty.
  return (
    <View {...hiddenIfCovered} style={[styles.row, order.isRunning && styles.steady]}>
      {actions.canStop && <IconButton name={stopLabel} picture={stopPicture} onPress={cancel} />}
      {actions.isStopping && <StoppingMark />}
      {actions.canShare && onShareClick && (
        <IconButton
          name={$st('grid_order_share')}
          picture={isLight ? shareOnLight : shareOnDark}
          onPress={() =>
            isPriced ? onShareClick(order) : toast($st('trade_create_order_get_price_failed'))
          }
        />
      )}
      {actions.canReleaseProfit && (
        <IconButton
          name={$st('grid_profit_extract_title')}
          picture={isLight ? releaseOnLight : releaseOnDark}
          onPress={openProfitRelease}
        />
      )}
      {actions.canSetMargin && (
        <IconButton
          name={$st('margin_setting_page_title')}
          picture={isLight ? marginOnLight : marginOnDark}
          onPress={() =>
            navigation.navigate('MarginSetting', { orderId: order.id, orderInfo: order })
          }
        />
      )}
      {actions.canAdjust && moreActions && (
        <IconButton
          name={$st('fsa_action_sheet_more')}
          picture={isLight ? moreOnLight : moreOnDark}
          onPress={() =>
            sheet.present(StackBottomSheetType.custom, moreActions, [UiUtils.autoHeight(423)])
          }
        />
      )}
      <View style={styles.gap} />
      {actions.canCreateAgain && (
        <TextButton
          text={$st('order_create_again')}
          color={isMoonBot ? theme.c_AEB2BD_1 : theme.c_FF7028_1}
          onPress={createAgain}
        />
      )}
      {actions.canShowDetails && onDetailClick && (
        <TextButton
          text={$st('grid_transaction_detail_pro')}
          color={theme.c_292C33_1}
          onPress={() => onDetailClick(order)}
        />
      )}
    </View>
  );
};

/**
 * The icons, the text buttons and the minimum height all measure 34, so change them together; the
 * radius of 17 is half of that and makes the ends of the text buttons round. The gap of 10 matches
 * the `hitSlop` of 5 on either side: the touch areas of two neighbours meet without overlapping.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  // Keeps the row's height while the buttons of a running bot change.
  steady: { minHeight: 34 },
  icon: { width: 34, height: 34 },
  gap: { flex: 1 },
  pill: { height: 34, justifyContent: 'center', paddingHorizontal: 16, borderRadius: 17 },
  pillText: { fontSize: 12, fontWeight: Constants.bold },
});
