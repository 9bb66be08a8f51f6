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
  /** The answer of those who drag the sheet away. The back key gives none. */
  whenDraggedAway: Answer;
}

interface QuestionSheetProps<Answer> extends CustomSheetOptions<Answer>, DialogControls<Answer> {
  draw: (answer: (value: Answer) => void) => ReactNode;
}

const Handle = () => <SheetHandle height={24} color={useColours().surface} />;

/** The frame of a question that has a sheet to itself, above every other sheet. */
export const QuestionSheet = <Answer,>({
  snapPoints,
  whenDraggedAway: dragged,
  draw,
  answer,
  remove,
}: QuestionSheetProps<Answer>) => {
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
        // A question that has been answered hears nothing of this.
        answer(dragged);
        remove();
      }}
    >
      <BackPressSheetContainer
        onBack={() => {
          remove();
          return true;
        }}
      >
        {draw((value) => {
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
