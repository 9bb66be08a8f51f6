import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { commonAlertShow } from '../../kit/dialogs/commonAlert';

/** Explains the remaining quota of a leveraged token. The quota itself isn't named. */
export const showLeverageCoinLimitInfo = (_info: unknown, $st: Str, theme: ThemeData): void => {
  commonAlertShow({
    title: $st('trade_manual_leverage_amount_left'),
    content: $st('trade_manual_leverage_amount_left_desc'),
    cancelTitle: $st('button_cancel'),
    confirmTitle: $st('button_confirm'),
    defaultSnapPoints: ['40%'],
    $st,
    theme,
    cancelAction: () => {},
    confirmActon: () => {},
  });
};
