/*
 * Asks in a bottom sheet how to stop a bot and turns the answer into a call of confirmClick. The
 * question is drawn in an overlay, the user's choice goes from GridProCancel to decide, and decide
 * may save it and ask a second time before it passes it on. The module keeps the closing function
 * of the question on screen, which the next question calls first.
 */
import type { ExchangeOrder, SymbolStatusValue } from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { useEffect, useRef } from 'react';
import { askInOwnSheet } from '../../kit/dialogs/ask';
import { type OverlayHandle, showOverlay } from '../../kit/dialogs/OverlayRoot';
import { CloseSheetsContext } from '../../kit/sheets/closeSheets';
import {
  type SheetModalHandle,
  SingleBottomSheetModal,
} from '../../kit/sheets/SingleBottomSheetModal';
import { cancelTerms, storeChoice } from './cancelChoice';
import { type CancelOption, earnDirection } from './cancelQuestion';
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
  /** The sheet has gone, whatever closed it. */
  viewDismiss: () => void;
}

const SNAP_POINTS = [358];

const decide = (
  { order, symbolStatusValue, confirmClick }: GridProCancelShowProps,
  option?: CancelOption,
): void => {
  const { isRemembered, asksTwice } = cancelTerms(order, symbolStatusValue?.status);
  if (isRemembered && option) storeChoice(earnDirection(order), option);
  const converts = option === 'convert';
  // Only a conversion is worth a second question: with 'keep' or without an option, converts is
  // false and the bot is stopped at once.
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
    // A refusal ends here without a call, so the bot is not stopped, although the choice may
    // already have been saved above.
    if (isConfirmed) confirmClick(order, true);
  });
};

const CancelSheet = ({ onGone, ...props }: GridProCancelShowProps & { onGone: () => void }) => {
  const sheet = useRef<SheetModalHandle>(null);
  const close = () => sheet.current?.dismiss();

  // The sheet is shown through its ref, which React sets before it runs this effect.
  useEffect(() => sheet.current?.present(), []);

  return (
    <CloseSheetsContext value={close}>
      <SingleBottomSheetModal ref={sheet} snapPoints={SNAP_POINTS} onDismiss={onGone}>
        <GridProCancel
          {...props}
          onDiscard={close}
          onConfirm={(option) => {
            // Dismisses this sheet first, because decide may open another one.
            close();
            decide(props, option);
          }}
        />
      </SingleBottomSheetModal>
    </CloseSheetsContext>
  );
};

let closeShown = () => {};

/** Asks how to stop a bot, above every screen and sheet. A new question takes the place of an old one. */
export const gridProCancelShow = (props: GridProCancelShowProps): OverlayHandle => {
  closeShown();
  const close = () => {
    // Reset before viewDismiss runs, so that a question opened from that callback does not close
    // this one again.
    closeShown = () => {};
    props.viewDismiss();
    overlay.destroy();
  };
  const overlay = showOverlay(<CancelSheet {...props} onGone={close} />);
  closeShown = close;
  return overlay;
};
