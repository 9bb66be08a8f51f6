import type { Str } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import { askInSheet } from '../../../kit/sheets/askInSheet';
import type { AppSheetHandle } from '../../../kit/sheets/StackBottomSheetContext';
import { type ConfirmItem, GridProConfirm } from './GridProConfirm';

/**
 * Asks the user to confirm the parameters of a new grid. Emits the answer: closing the sheet counts
 * as a no.
 */
export const GridProConfirmShow = (
  appSheet: AppSheetHandle,
  base: string,
  quote: string,
  $st: Str,
  items: readonly ConfirmItem[],
  basePercent: number,
  quotePercent: number,
): Observable<boolean> =>
  askInSheet<boolean>(
    appSheet,
    (answer) => (
      <GridProConfirm
        base={base}
        quote={quote}
        $st={$st}
        items={items}
        basePercent={basePercent}
        quotePercent={quotePercent}
        onConfirm={() => answer(true)}
        onCancel={() => answer(false)}
      />
    ),
    { whenClosed: false, snapPoints: ['80%'] },
  );
