import { getTradeDependencyInstance, PRODUCT_TYPE } from '@kestrelvane/trade_lib';
import { ParseErrorUtils } from '@kestrelvane/trade_processors';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { QuilmoBasicAlert } from '../../kit/dialogs/QuilmoBasicAlert';

interface OrderError {
  /** The service's own word for what went wrong. */
  msg: string;
  base: string;
  quote: string;
  theme: ThemeData;
  $st: Str;
  /** Opens the screen that reports the bot; it calls back once the report was sent. */
  onReport: (onSent: () => void) => void;
}

/** Explains what went wrong with a bot. */
export const showOrderError = ({ msg, base, quote, theme, $st, onReport }: OrderError): void => {
  const thankForReport = () =>
    QuilmoBasicAlert.show({
      title: $st('grid_order_stuck_report'),
      content: $st('grid_order_stuck_report_desc'),
      theme,
      $st,
      actions: [{ name: $st('button_ok') }],
    });
  const report = {
    name: $st('order_error_report_title'),
    callBack: () => onReport(thankForReport),
  };
  const understood = { name: $st('order_error_ok_title') };
  // Only the operator's other apps have a screen for such reports.
  const canReport = getTradeDependencyInstance().getProductType() !== PRODUCT_TYPE.KV;
  QuilmoBasicAlert.show({
    title: $st('order_error_alert_title'),
    content: `${ParseErrorUtils.translateGridErrMsgInfo(msg, base, quote, $st)} \n${$st(
      'order_error_alert_code',
    )}${msg} \n\n${$st('order_error_alert_content')}`,
    theme,
    $st,
    actions: canReport ? [report, understood] : [understood],
  });
};
