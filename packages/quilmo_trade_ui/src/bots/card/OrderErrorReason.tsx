/*
 * Renders a warning line for a cancelled bot and decides which explanation a tap opens. Merges of
 * leveraged tokens get a sheet of their own, which can lead to a page of the host app. Other
 * reasons go to the handler from `useOrderError`. The line renders nothing unless state, running
 * flag and reason code all point to an error.
 */
import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  type ExchangeSymbol,
} from '@kestrelvane/trade_lib';
import { useColours, useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { Image, StyleSheet } from 'react-native';
import { hasRoute } from '../../kit/host/hasRoute';
import { SheetContentWrap } from '../../kit/sheets/SheetContentWrap';
import { StackBottomSheetType, useAppSheet } from '../../kit/sheets/StackBottomSheetContext';
import { OrderCardText } from '../../kit/text/OrderCardText';
import { CoverablePressable } from '../../kit/widgets/Coverable';
import arrowOnDark from '../../resource/images/girdV2/right_arrow_black.png';
import arrowOnLight from '../../resource/images/girdV2/right_arrow_white.png';
import warning from '../../resource/images/icon/grid_leverage_tip.png';
import { isErrorReason } from './errorReason';
import { useOrderError } from './useOrderError';

/**
 * The service's reason code for bots that ended because the exchange merged several units of a
 * leveraged token into one.
 */
const MERGED = 'leveraged_token_split';

/** The host app's page about such a merge. This app has none. */
const ANNOUNCEMENT_PAGE = 'MergeAnnounce';

interface OrderErrorReasonProps
  extends Pick<ExchangeOrder, 'msg' | 'isRunning' | 'baseDisplay' | 'quote'> {
  orderState: ExchangeOrderStatus;
  orderId: string;
  /**
   * Needed for the sheet about a merge, which passes it to the announcement page. Without it, the
   * general explanation is shown.
   */
  symbolInfo?: ExchangeSymbol;
}

/** A line that says that an error has stopped the bot. A tap explains the error. */
export const OrderErrorReason = ({
  orderState,
  msg,
  isRunning,
  orderId,
  baseDisplay,
  quote,
  symbolInfo,
}: OrderErrorReasonProps) => {
  // Selects the arrow at the end of the line. Go by the import names: the image for light themes
  // has "white" in its file name, the one for dark themes "black".
  const { isLight } = useTheme();
  const { text, line } = useColours();
  const $st = useStr();
  const sheet = useAppSheet();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const explainError = useOrderError(orderId);
  const isError = orderState === ExchangeOrderStatus.canceled && !isRunning;
  // Stays below all hooks, whose number and order must not depend on the order's state.
  if (!isError || !isErrorReason(msg)) return null;

  // The caption for the jump is passed only if the navigator has the page; otherwise it is
  // undefined. This is checked at the tap, not when the line renders.
  const explainMerge = () =>
    sheet.present(
      StackBottomSheetType.custom,
      <SheetContentWrap
        title={$st('order_canceled_by_leveraged_merge_title')}
        content={$st('order_canceled_by_leveraged_merge_desc')}
        confirmButton={
          hasRoute(navigation, ANNOUNCEMENT_PAGE)
            ? $st('order_canceled_by_leveraged_merge_button_jump')
            : undefined
        }
        cancelButton={$st('button_cancel')}
        onConfirm={() => {
          navigation.navigate(ANNOUNCEMENT_PAGE, { symbol: symbolInfo });
          sheet.dismissAll();
        }}
        onCancel={sheet.dismissAll}
        onClose={sheet.dismissAll}
      />,
      ['50%'],
    );

  // A merge needs both the code and the symbol. With `leveraged_token_split` but no `symbolInfo`,
  // the tap calls `explainError`, although the line still shows the title for merges, which
  // depends on `msg` alone.
  const explain = () =>
    msg === MERGED && symbolInfo ? explainMerge() : explainError(msg, baseDisplay, quote);

  // The line is 40 high, and `hitSlop` adds 2 above and below, so the area for taps is 44 high.
  return (
    <CoverablePressable
      onPress={explain}
      hitSlop={{ top: 2, bottom: 2 }}
      style={[styles.line, { borderColor: line }]}
    >
      <Image source={warning} style={styles.icon} />
      <OrderCardText fontSize={12} color={text} style={styles.text}>
        {$st(
          msg === MERGED ? 'order_error_leveraged_merge_title_occur' : 'order_status_error_appear',
        )}
      </OrderCardText>
      <Image source={isLight ? arrowOnLight : arrowOnDark} style={styles.icon} />
    </CoverablePressable>
  );
};

const styles = StyleSheet.create({
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    height: 40,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  icon: { width: 14, height: 14 },
  text: { flex: 1, marginLeft: 6 },
});
