/*
 * Runs one modal sheet for a whole tree of screens and feeds it from a queue. `present` queues a
 * sheet and either shows it or closes the open one; when the modal reports that it has closed,
 * `onDismiss` informs the owner and shows the next. The refs hold the queue and the open sheet,
 * while the state holds what the modal renders.
 */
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

interface SheetContent {
  element?: ReactElement;
  snapPoints: SnapPoint[];
  options?: SheetOptions;
}

interface PresentedSheet extends Partial<SheetContent> {
  onDismiss?: () => void;
}

const DEFAULT_SNAP_POINTS = [390];

/**
 * The sheet that all trading screens share. Presenting a sheet closes the open one first. Until
 * that has closed, the new one waits in a queue.
 */
export const StackBottomSheet = ({ children }: PropsWithChildren) => {
  const modal = useRef<SheetModalHandle>(null);
  // Also tells whether the modal is busy: it is set from `showNext` until the sheet's own
  // `onDismiss` has returned.
  const openSheet = useRef<PresentedSheet>(undefined);
  const queue = useRef<PresentedSheet[]>([]);
  const [{ element, snapPoints, options }, setContent] = useState<SheetContent>({
    snapPoints: DEFAULT_SNAP_POINTS,
  });

  const showNext = () => {
    const next = queue.current.shift();
    if (next) {
      // Closes the keyboard, which would cover the sheet's buttons.
      Keyboard.dismiss();
      openSheet.current = next;
      // A sheet without snap points takes over the last ones: after a sheet at 433 it opens at
      // 433, and as the very first sheet at 390.
      setContent((last) => ({ ...next, snapPoints: next.snapPoints ?? last.snapPoints }));
      modal.current?.present();
    }
  };

  const onDismiss = () => {
    const closed = openSheet.current;
    if (!closed) {
      return;
    }
    // Drops the element and the options, but keeps the snap points for a next sheet that brings
    // none.
    setContent((last) => ({ snapPoints: last.snapPoints }));
    // `openSheet` is cleared after `onDismiss`, so that a sheet that `onDismiss` presents is
    // queued, too.
    try {
      closed.onDismiss?.();
    } finally {
      // In `finally`, so that the queue moves on even if the sheet's `onDismiss` throws.
      openSheet.current = undefined;
      showNext();
    }
  };

  // Created once, so that the context value stays the same and its users don't render again with
  // each sheet. The functions are those of the first render, which works because they touch only
  // refs and the state setter; a prop or state read here would stay at its first value.
  const [sheet] = useState<AppSheetHandle>(() => {
    const dismissAll = () => modal.current?.dismiss();
    return {
      present: (type, nextElement, nextSnapPoints, nextOptions, nextOnDismiss) => {
        if (type !== StackBottomSheetType.custom) {
          return;
        }
        queue.current.push({
          element: nextElement,
          snapPoints: nextSnapPoints,
          options: nextOptions,
          onDismiss: nextOnDismiss,
        });
        if (openSheet.current) {
          // Closes only the sheet that is open now. If two sheets are presented meanwhile,
          // `showNext` opens the first of them, and its `present` call withdraws any request to
          // close that is still pending.
          dismissAll();
        } else {
          showNext();
        }
      },
      dismiss: dismissAll,
      dismissAll,
      // Changes the state only, so a later sheet without snap points inherits these heights.
      changeSnapPoints: (next) => setContent((last) => ({ ...last, snapPoints: next })),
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
