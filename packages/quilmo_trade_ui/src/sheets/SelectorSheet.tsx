/*
 * Turns a sheet of choices into a stream of one answer. The sheet is presented on subscription,
 * not on the call, and each subscription presents it anew.
 */
import { Observable } from 'rxjs';
import type { SheetSelectorItem } from './Radio';
import { SheetSelectorContainer } from './SheetSelectorContainer';
import { type AppSheetHandle, StackBottomSheetType } from './StackBottomSheetContext';

/** Emits the key of the row that the user has confirmed, or undefined whatever else closes it. */
export const SelectorSheet = (
  sheet: AppSheetHandle,
  title: string,
  content: string,
  items: readonly SheetSelectorItem[],
  defaultKey: string,
): Observable<string | undefined> =>
  new Observable((subscriber) => {
    const end = (key?: string) => {
      subscriber.next(key);
      subscriber.complete();
    };
    // The answer goes out before the dismissal. Should dismissing run the closing callback too,
    // its undefined reaches a completed subscriber and is ignored, so the confirmed key stands.
    const close = (key?: string) => {
      end(key);
      sheet.dismiss(StackBottomSheetType.custom);
    };
    sheet.present(
      StackBottomSheetType.custom,
      <SheetSelectorContainer
        title={title}
        content={content}
        items={items}
        defaultKey={defaultKey}
        onSubmit={close}
        onCancel={() => close()}
      />,
      [433],
      undefined,
      () => end(),
    );
  });
