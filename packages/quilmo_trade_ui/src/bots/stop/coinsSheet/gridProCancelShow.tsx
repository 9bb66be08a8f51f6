import type { ExchangeOrder, SymbolStatusValue } from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { finalize } from 'rxjs';
import { askInCustomSheet, askInOwnSheet } from '../../../kit/dialogs/ask';
import type { OverlayHandle } from '../../../kit/dialogs/OverlayRoot';
import { choiceRules, storeChoice } from './coinsChoice';
import { type CoinsOption, earnDirection } from './coinsQuestion';
import { GridProCancel } from './GridProCancel';

export interface GridProCancelShowProps {
  title: string;
  /** Called with the user's decision: true converts the bot's coins into its earn coin. */
  confirmClick: (order: ExchangeOrder, convertIntoEarnCoin: boolean) => void;
  order: ExchangeOrder;
  /** Whether the bot's pair can be traded now. */
  symbolStatusValue?: SymbolStatusValue;
  theme: ThemeData;
  $st: Str;
  /** Called when the sheet has closed for any reason. */
  viewDismiss: () => void;
}

/**
 * How the user has closed the sheet. `option` says what to do with the bot's coins; it is undefined
 * if the user has confirmed without a selection.
 */
type Decision = { option?: CoinsOption } | 'discarded';

const carryOut = (
  { order, symbolStatusValue, confirmClick }: GridProCancelShowProps,
  option?: CoinsOption,
): void => {
  const { remembersChoice, asksTwice } = choiceRules(order, symbolStatusValue?.status);
  if (remembersChoice && option) storeChoice(earnDirection(order), option);
  const convertsCoins = option === 'convert';
  if (!asksTwice || !convertsCoins) {
    confirmClick(order, convertsCoins);
    return;
  }
  askInOwnSheet(($st) => ({
    title: $st('fsa_order_operation_close_order'),
    content: $st('grid_pro_order_cancel_double_check_content', {
      base: symbolStatusValue?.baseDisplay,
      quote: order.quote,
    }),
    yes: $st('trade_enter'),
  })).subscribe((isConfirmed) => {
    if (isConfirmed) confirmClick(order, convertsCoins);
  });
};

/** Asks how to stop a bot, above all screens and sheets. Replaces a sheet that is still open. */
export const gridProCancelShow = (props: GridProCancelShowProps): OverlayHandle => {
  const subscription = askInCustomSheet<Decision>(
    (answer) => (
      <GridProCancel
        {...props}
        onDiscard={() => answer('discarded')}
        onConfirm={(option) => answer({ option })}
      />
    ),
    { snapPoints: [358], whenDraggedAway: 'discarded' },
  )
    .pipe(finalize(props.viewDismiss))
    .subscribe((decision) => {
      if (decision !== 'discarded') carryOut(props, decision.option);
    });
  return { destroy: () => subscription.unsubscribe() };
};
