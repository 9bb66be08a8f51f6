import type { ReactElement } from 'react';
import { Observable } from 'rxjs';
import type { SnapPoint } from './ModalSheet';
import { type AppSheetHandle, StackBottomSheetType } from './StackBottomSheetContext';

/** Asks something in the sheet. Emits one answer: `closed` for a sheet that goes away without. */
export const askInSheet = <Answer>(
  sheet: AppSheetHandle,
  draw: (answer: (value: Answer) => void) => ReactElement,
  closed: Answer,
  snapPoints?: SnapPoint[],
): Observable<Answer> =>
  new Observable((subscriber) => {
    // Only the first counts: the closing of the sheet comes after each answer.
    const end = (value: Answer) => {
      subscriber.next(value);
      subscriber.complete();
    };
    const answer = (value: Answer) => {
      sheet.dismissAll();
      end(value);
    };
    sheet.present(StackBottomSheetType.custom, draw(answer), snapPoints, undefined, () =>
      end(closed),
    );
  });
