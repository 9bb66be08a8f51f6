import type { ReactElement } from 'react';
import { Observable } from 'rxjs';
import type { SnapPoint } from './ModalSheet';
import { type AppSheetHandle, StackBottomSheetType } from './StackBottomSheetContext';

interface SheetQuestionOptions<Answer> {
  /** Emitted when the user closes the sheet without an answer. */
  whenClosed: Answer;
  snapPoints?: SnapPoint[];
}

/** Asks the user something in a sheet. Emits one answer. */
export const askInSheet = <Answer>(
  sheet: AppSheetHandle,
  draw: (answer: (value: Answer) => void) => ReactElement,
  { whenClosed, snapPoints }: SheetQuestionOptions<Answer>,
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
      end(whenClosed),
    );
  });
