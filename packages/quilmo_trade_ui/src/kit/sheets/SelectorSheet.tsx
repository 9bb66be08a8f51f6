import type { Observable } from 'rxjs';
import { askInSheet } from './askInSheet';
import type { SheetSelectorItem } from './Radio';
import { SheetSelectorContainer } from './SheetSelectorContainer';
import type { AppSheetHandle } from './StackBottomSheetContext';

/**
 * Emits the key of the row that the user confirms, or undefined if the sheet is closed otherwise.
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
