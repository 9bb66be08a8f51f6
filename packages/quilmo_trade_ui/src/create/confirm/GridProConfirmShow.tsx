import type { Str } from '@kestrelvane/ui_base';
import { Observable } from 'rxjs';
import { type AppSheetHandle, StackBottomSheetType } from '../../sheets/StackBottomSheetContext';
import { type ConfirmItem, GridProConfirm } from './GridProConfirm';

/** Shows a new grid's parameters once more. Emits whether the user wants it so; a close is a no. */
export const GridProConfirmShow = (
  appSheet: AppSheetHandle,
  base: string,
  quote: string,
  $st: Str,
  items: readonly ConfirmItem[],
  basePercent: number,
  quotePercent: number,
): Observable<boolean> =>
  new Observable((subscriber) => {
    // Only the first answer counts: the closing of the sheet comes after each of them.
    const end = (isConfirmed: boolean) => {
      subscriber.next(isConfirmed);
      subscriber.complete();
    };
    const close = (isConfirmed: boolean) => {
      appSheet.dismissAll();
      end(isConfirmed);
    };
    appSheet.present(
      StackBottomSheetType.custom,
      <GridProConfirm
        base={base}
        quote={quote}
        $st={$st}
        items={items}
        basePercent={basePercent}
        quotePercent={quotePercent}
        onConfirm={() => close(true)}
        onCancel={() => close(false)}
      />,
      ['80%'],
      undefined,
      () => end(false),
    );
  });
