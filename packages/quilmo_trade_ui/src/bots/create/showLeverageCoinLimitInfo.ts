import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { askInOwnSheet } from '../../kit/dialogs/ask';

/**
 * Explains what the remaining quota of a leveraged token is. The explanation is the same for all
 * tokens, so `_info` isn't used.
 */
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
