import type { ThemeData } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import { askInCustomSheet } from '../../../kit/dialogs/ask';
import { createDialogStream } from '../../../kit/dialogs/dialogStream';
import { LinkEnterSheetView } from './LinkEnterSheetView';

const linkSheets = createDialogStream({ slidesAway: true });

/** Shows a message with a link to a web page. Emits "1" when the user closes the sheet. */
export const LinkEnterSheetModal = (
  title: string,
  content: string,
  linkDesc: string,
  enterText: string,
  theme: ThemeData,
  link: string,
): Observable<'1'> =>
  askInCustomSheet<'1'>(
    (answer) => (
      <LinkEnterSheetView
        title={title}
        content={content}
        linkDesc={linkDesc}
        link={link}
        enterText={enterText}
        theme={theme}
        onEnter={() => answer('1')}
      />
    ),
    { snapPoints: [400], whenDraggedAway: '1' },
    linkSheets,
  );

/** Closes the open sheet without emitting a value. */
export const destroy = (): void => linkSheets.removeOpen();
