import type { ReactElement } from 'react';
import { Observable } from 'rxjs';
import type { SnapPoint } from './ModalSheet';
import { type AppSheetHandle, StackBottomSheetType } from './StackBottomSheetContext';

interface SheetQuestionOptions<Answer> {
  /** The answer that is emitted when the user closes the sheet without one. */
  whenClosed: Answer;
  snapPoints?: SnapPoint[];
}

/** Shows a question in the sheet of the trading screens. Emits one answer. */
export const askInSheet = <Answer>(
  sheet: AppSheetHandle,
  render: (answer: (value: Answer) => void) => ReactElement,
  { whenClosed, snapPoints }: SheetQuestionOptions<Answer>,
): Observable<Answer> =>
  new Observable((subscriber) => {
    // Emits the answer. Only the first call has an effect: after an answer the sheet closes, which
    // calls this function again.
    const end = (value: Answer) => {
      subscriber.next(value);
      subscriber.complete();
    };
    const answer = (value: Answer) => {
      sheet.dismissAll();
      end(value);
    };
    sheet.present(StackBottomSheetType.custom, render(answer), snapPoints, undefined, () =>
      end(whenClosed),
    );
  });
