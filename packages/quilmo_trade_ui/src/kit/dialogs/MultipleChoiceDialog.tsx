/*
 * Packs its positional arguments into one `askFromList` question, which emits the key of the
 * chosen item, or undefined when the user leaves without choosing.
 */
import type { ThemeData } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import { askFromList } from './ask';
import type { Choice } from './ListQuestion';

export const MultipleChoiceDialog = (
  title: string,
  content: string,
  items: readonly Choice[],
  theme: ThemeData,
  defaultKey?: string,
): Observable<string | undefined> => askFromList({ title, content, items, theme, defaultKey });
