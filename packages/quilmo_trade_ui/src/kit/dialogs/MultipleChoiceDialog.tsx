import type { ThemeData } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import { askFromList } from './ask';
import type { Choice } from './ListQuestion';

/**
 * Lets the user select an item from a list. Emits the key of the item, or undefined if the user
 * leaves the dialog without a choice.
 */
export const MultipleChoiceDialog = (
  title: string,
  content: string,
  items: readonly Choice[],
  theme: ThemeData,
  defaultKey?: string,
): Observable<string | undefined> => askFromList({ title, content, items, theme, defaultKey });
