import type { Observable } from 'rxjs';
import { askInSheet } from './askInSheet';
import type { SheetSelectorItem } from './Radio';
import { SheetSelectorContainer } from './SheetSelectorContainer';
import type { AppSheetHandle } from './StackBottomSheetContext';

/**
 * Lets the user select a row of a list in a sheet, and confirm it. Emits the key of the row, or
 * undefined if the sheet is closed otherwise.
 */
export const SelectorSheet = (
  sheet: AppSheetHandle,
  title: string,
  content: string,
  items: readonly SheetSelectorItem[],
  defaultKey: string,
): Observable<string | undefined> =>
  askInSheet<string | undefined>(
    sheet,
    (answer) => (
      <SheetSelectorContainer
        title={title}
        content={content}
        items={items}
        defaultKey={defaultKey}
        onSubmit={answer}
        onCancel={() => answer(undefined)}
      />
    ),
    { whenClosed: undefined, snapPoints: [433] },
  );
