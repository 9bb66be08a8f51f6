import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { askInOwnSheet } from '../../kit/dialogs/ask';

/** Explains the remaining quota of a leveraged token. The text doesn't contain the amount. */
export const showLeverageCoinLimitInfo = (_info: unknown, $st: Str, theme: ThemeData): void => {
  askInOwnSheet({
    title: $st('trade_manual_leverage_amount_left'),
    content: $st('trade_manual_leverage_amount_left_desc'),
    no: $st('button_cancel'),
    yes: $st('button_confirm'),
    defaultSnapPoints: ['40%'],
    theme,
  }).subscribe();
};
