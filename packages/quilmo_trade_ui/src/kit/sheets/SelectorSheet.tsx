import type { Observable } from 'rxjs';
import { askInSheet } from './askInSheet';
import type { SheetSelectorItem } from './Radio';
import { SheetSelectorContainer } from './SheetSelectorContainer';
import type { AppSheetHandle } from './StackBottomSheetContext';

/**
 * Shows a list in a sheet, of which the user can select and confirm a row. Emits the key of that
 * row, or undefined if the sheet is closed otherwise.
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
