import type { ThemeData } from '@kestrelvane/ui_base';
import type { Observable } from 'rxjs';
import { askInCustomSheet } from '../../../kit/dialogs/ask';
import { createDialogStream } from '../../../kit/dialogs/dialogStream';
import { LinkEnterSheetView } from './LinkEnterSheetView';

const linkSheets = createDialogStream({ slidesAway: true });

/** Tells something that a web page explains further. Emits "1" once the user has read it. */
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

/** Takes the open sheet away, unanswered. */
export const destroy = (): void => linkSheets.removeOpen();
