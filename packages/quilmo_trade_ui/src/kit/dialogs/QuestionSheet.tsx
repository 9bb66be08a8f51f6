/*
 * Shows custom content in a modal sheet and turns what the user does there into at most one
 * answer. An answer from the content is passed on at once, while the sheet itself is only told to
 * close; the overlay is removed later, when the sheet reports that it has closed. Dragging takes
 * the same closing path and so ends in the fallback answer, whereas the back button skips that
 * path.
 */
import { useColours } from '@kestrelvane/ui_base';
import { type ReactNode, useState } from 'react';
import { StyleSheet } from 'react-native';
import { BackPressSheetContainer } from '../sheets/BackPressSheetContainer';
import { BottomSheetBackdropLayer2 } from '../sheets/BottomSheetBackdropLayer2';
import { BSNormalBackground } from '../sheets/BSNormalBackground';
import { ModalSheet, type SnapPoint } from '../sheets/ModalSheet';
import { SheetHandle } from '../sheets/SheetHandle';
import type { DialogControls } from './dialogStream';

export interface CustomSheetOptions<Answer> {
  snapPoints: SnapPoint[];
  /**
   * The answer when the user drags the sheet away. The back button closes the sheet without an
   * answer.
   */
  whenDraggedAway: Answer;
}

interface QuestionSheetProps<Answer> extends CustomSheetOptions<Answer>, DialogControls<Answer> {
  render: (answer: (value: Answer) => void) => ReactNode;
}

const Handle = () => <SheetHandle height={24} color={useColours().surface} />;

export const QuestionSheet = <Answer,>({
  snapPoints,
  whenDraggedAway: dragged,
  render,
  answer,
  remove,
}: QuestionSheetProps<Answer>) => {
  // Goes from true to false and never back, so a new question needs a new sheet.
  const [isOpen, setOpen] = useState(true);
  return (
    <ModalSheet
      open={isOpen}
      snapPoints={snapPoints}
      backdrop={<BottomSheetBackdropLayer2 />}
      Handle={Handle}
      Background={BSNormalBackground}
      style={styles.sheet}
      onClosing={() => setOpen(false)}
      onClosed={() => {
        // Dragging the sheet away gives the answer `whenDraggedAway`. If the user has already
        // answered, this second answer is ignored.
        answer(dragged);
        remove();
      }}
    >
      <BackPressSheetContainer
        onBack={() => {
          // Removing without calling `answer` first is what makes the question end with no answer
          // at all.
          remove();
          return true;
        }}
      >
        {render((value) => {
          // Closing through the state, not through `remove`, keeps the content mounted until
          // `onClosed` runs.
          setOpen(false);
          answer(value);
        })}
      </BackPressSheetContainer>
    </ModalSheet>
  );
};

const styles = StyleSheet.create({
  sheet: { borderTopLeftRadius: 24, borderTopRightRadius: 24, overflow: 'hidden' },
});
