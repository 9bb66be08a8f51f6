import { ParseErrorUtils } from '@kestrelvane/trade_processors';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { QuilmoBasicAlert } from '../../kit/dialogs/QuilmoBasicAlert';
import { isQuilmoProduct } from '../../kit/host/isQuilmoProduct';

/**
 * Returns a function that opens a dialog about a bot's error. `msg` is the service's code for that
 * error.
 */
export const useOrderError = (orderId: string) => {
  const theme = useTheme();
  const $st = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();

  const confirmReport = () =>
    QuilmoBasicAlert.show({
      title: $st('grid_order_stuck_report'),
      content: $st('grid_order_stuck_report_desc'),
      theme,
      $st,
      actions: [{ name: $st('button_ok') }],
    });
  const report = {
    name: $st('order_error_report_title'),
    callBack: () => navigation.navigate('GridStuckReport', { orderId, onGoBack: confirmReport }),
  };
  const close = { name: $st('order_error_ok_title') };
  return (msg: string, base: string, quote: string): void =>
    QuilmoBasicAlert.show({
      title: $st('order_error_alert_title'),
      content: `${ParseErrorUtils.translateGridErrMsgInfo(msg, base, quote, $st)} \n${$st(
        'order_error_alert_code',
      )}${msg} \n\n${$st('order_error_alert_content')}`,
      theme,
      $st,
      // In this app, the dialog only explains the error. In other apps with the same cards, users
      // can also report it.
      actions: isQuilmoProduct() ? [report, close] : [close],
    });
};
