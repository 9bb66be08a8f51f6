import { useColours } from '@kestrelvane/ui_base';
import { type ReactNode, type Ref, useEffect, useImperativeHandle, useState } from 'react';
import { StyleSheet } from 'react-native';
import { BackPressSheetContainer } from './BackPressSheetContainer';
import { BottomSheetBackdropLayer2 } from './BottomSheetBackdropLayer2';
import { BSNormalBackground } from './BSNormalBackground';
import { ModalSheet, type SnapPoint } from './ModalSheet';
import { SheetHandle } from './SheetHandle';

export interface SheetModalHandle {
  present(): void;
  dismiss(): void;
}

interface SingleBottomSheetModalProps {
  ref?: Ref<SheetModalHandle>;
  /** The heights at which the sheet may rest. The sheet opens at the first one. */
  snapPoints: SnapPoint[];
  dismissOnPanDown?: boolean;
  enableContentPanningGesture?: boolean;
  enableBackdrop?: boolean;
  /** Called when the sheet has disappeared, whatever closed it. */
  onDismiss?: () => void;
  children?: ReactNode;
}

const Handle = () => {
  const colours = useColours();
  return <SheetHandle height={24} color={colours.surface} />;
};

/** The frame of every sheet of the trading screens. */
export const SingleBottomSheetModal = ({
  ref,
  snapPoints,
  dismissOnPanDown = true,
  enableContentPanningGesture = true,
  enableBackdrop = true,
  onDismiss,
  children,
}: SingleBottomSheetModalProps) => {
  const [isOpen, setOpen] = useState(false);
  const [mustClose, setMustClose] = useState(false);

  useImperativeHandle(
    ref,
    () => ({
      present: () => {
        setMustClose(false);
        setOpen(true);
      },
      dismiss: () => setMustClose(true),
    }),
    [],
  );

  // Closes the sheet one render later: if `dismiss` directly follows `present`, the sheet has to be
  // rendered once, or `onDismiss` would never be called.
  useEffect(() => {
    if (mustClose) {
      setMustClose(false);
      setOpen(false);
    }
  }, [mustClose]);

  return (
    <ModalSheet
      open={isOpen}
      snapPoints={snapPoints}
      dragDownCloses={dismissOnPanDown}
      dragContent={enableContentPanningGesture}
      backdrop={enableBackdrop && <BottomSheetBackdropLayer2 />}
      Handle={Handle}
      Background={BSNormalBackground}
      style={styles.sheet}
      onClosing={() => setOpen(false)}
      onClosed={onDismiss}
    >
      <BackPressSheetContainer>{children}</BackPressSheetContainer>
    </ModalSheet>
  );
};

const styles = StyleSheet.create({
  sheet: { borderRadius: 24, overflow: 'hidden' },
});
