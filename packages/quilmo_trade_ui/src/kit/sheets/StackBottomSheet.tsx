import { type PropsWithChildren, type ReactElement, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { LayerLevel, ScreenLayer } from '../widgets/ScreenLayer';
import { CloseSheetsContext } from './closeSheets';
import type { SnapPoint } from './ModalSheet';
import { type SheetModalHandle, SingleBottomSheetModal } from './SingleBottomSheetModal';
import {
  type AppSheetHandle,
  type SheetOptions,
  StackBottomSheetContext,
  StackBottomSheetType,
} from './StackBottomSheetContext';

interface Shown {
  element?: ReactElement;
  snapPoints: SnapPoint[];
  options?: SheetOptions;
}

interface PresentedSheet extends Partial<Shown> {
  onDismiss?: () => void;
}

const DEFAULT_SNAP_POINTS = [390];

/** The one sheet that all trading screens share. Sheets that are presented meanwhile wait. */
export const StackBottomSheet = ({ children }: PropsWithChildren) => {
  const modal = useRef<SheetModalHandle>(null);
  const open = useRef<PresentedSheet>(undefined);
  const waiting = useRef<PresentedSheet[]>([]);
  const [{ element, snapPoints, options }, setShown] = useState<Shown>({
    snapPoints: DEFAULT_SNAP_POINTS,
  });

  const showNext = () => {
    const next = waiting.current.shift();
    if (next) {
      // It would cover the buttons of the sheet.
      Keyboard.dismiss();
      open.current = next;
      setShown((last) => ({ ...next, snapPoints: next.snapPoints ?? last.snapPoints }));
      modal.current?.present();
    }
  };

  const onDismiss = () => {
    const closed = open.current;
    if (!closed) {
      return;
    }
    setShown((last) => ({ snapPoints: last.snapPoints }));
    // Still taken while its owner hears of the end: a sheet that the owner presents now waits too.
    try {
      closed.onDismiss?.();
    } finally {
      open.current = undefined;
      showNext();
    }
  };

  const [sheet] = useState<AppSheetHandle>(() => {
    const dismissAll = () => modal.current?.dismiss();
    return {
      present: (type, nextElement, nextSnapPoints, nextOptions, nextOnDismiss) => {
        if (type !== StackBottomSheetType.custom) {
          return;
        }
        waiting.current.push({
          element: nextElement,
          snapPoints: nextSnapPoints,
          options: nextOptions,
          onDismiss: nextOnDismiss,
        });
        if (open.current) {
          dismissAll();
        } else {
          showNext();
        }
      },
      dismiss: dismissAll,
      dismissAll,
      changeSnapPoints: (next) => setShown((last) => ({ ...last, snapPoints: next })),
    };
  });

  return (
    <StackBottomSheetContext value={sheet}>
      <CloseSheetsContext value={sheet.dismissAll}>
        <View style={styles.fill}>
          <ScreenLayer level={LayerLevel.pages}>{children}</ScreenLayer>
          <ScreenLayer level={LayerLevel.tradeSheet}>
            <SingleBottomSheetModal
              ref={modal}
              snapPoints={snapPoints}
              dismissOnPanDown={options?.dismissOnPanDown}
              enableContentPanningGesture={options?.enableContentPanningGesture}
              onDismiss={onDismiss}
            >
              {element}
            </SingleBottomSheetModal>
          </ScreenLayer>
        </View>
      </CloseSheetsContext>
    </StackBottomSheetContext>
  );
};

const styles = StyleSheet.create({ fill: { flex: 1 } });
