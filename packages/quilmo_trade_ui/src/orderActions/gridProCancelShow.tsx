import type { ExchangeOrder, SymbolStatusValue } from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import type { OverlayHandle } from '../dialogs/OverlayRoot';
import { showOverlay } from '../dialogs/OverlayRoot';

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

/** Asks how to stop a bot. */
export const gridProCancelShow = (_props: GridProCancelShowProps): OverlayHandle =>
  showOverlay(null);
