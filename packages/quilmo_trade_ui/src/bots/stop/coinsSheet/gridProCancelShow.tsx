import type { ExchangeOrder, SymbolStatusValue } from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { finalize } from 'rxjs';
import { askInCustomSheet, askInOwnSheet } from '../../../kit/dialogs/ask';
import type { OverlayHandle } from '../../../kit/dialogs/OverlayRoot';
import { choiceTerms, storeChoice } from './coinsChoice';
import { type CoinsOption, earnDirection } from './coinsQuestion';
import { GridProCancel } from './GridProCancel';

export interface GridProCancelShowProps {
  title: string;
  /** Hears the decision: true turns what the bot holds into its earn coin. */
  confirmClick: (order: ExchangeOrder, convertIntoEarnCoin: boolean) => void;
  order: ExchangeOrder;
  /** Whether the bot's pair can be traded now. */
  symbolStatusValue?: SymbolStatusValue;
  theme: ThemeData;
  $st: Str;
  /** The question has gone, whatever ended it. */
  viewDismiss: () => void;
}

/** The option is absent when the user has chosen none. */
type Decision = { option?: CoinsOption } | 'discarded';

const carryOut = (
  { order, symbolStatusValue, confirmClick }: GridProCancelShowProps,
  option?: CoinsOption,
): void => {
  const { isRemembered, asksTwice } = choiceTerms(order, symbolStatusValue?.status);
  if (isRemembered && option) storeChoice(earnDirection(order), option);
  const converts = option === 'convert';
  if (!asksTwice || !converts) {
    confirmClick(order, converts);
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
    if (isConfirmed) confirmClick(order, true);
  });
};

/** Asks how to stop a bot, above every screen and sheet. A new question takes the place of an old one. */
export const gridProCancelShow = (props: GridProCancelShowProps): OverlayHandle => {
  const question = askInCustomSheet<Decision>(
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
  return { destroy: () => question.unsubscribe() };
};
