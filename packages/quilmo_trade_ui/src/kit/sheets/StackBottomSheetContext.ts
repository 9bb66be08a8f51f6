import { createContext, type ReactElement, useContext } from 'react';
import type { SnapPoint } from './ModalSheet';

export const StackBottomSheetType = { custom: 'custom' } as const;
export type StackBottomSheetType = (typeof StackBottomSheetType)[keyof typeof StackBottomSheetType];

export interface SheetOptions {
  /** Dragging the sheet down closes it; on unless set to false. */
  dismissOnPanDown?: boolean;
  /** Dragging the content moves the sheet; on unless set to false. */
  enableContentPanningGesture?: boolean;
}

export interface AppSheetHandle {
  /**
   * Shows an element in the sheet, once an open one has closed. Without snap points it opens at
   * those of the sheet before. `onDismiss` runs once, whatever closes the sheet.
   */
  present(
    type: StackBottomSheetType,
    element?: ReactElement,
    snapPoints?: SnapPoint[],
    options?: SheetOptions,
    onDismiss?: () => void,
  ): void;
  dismiss(type?: StackBottomSheetType): void;
  dismissAll(): void;
  /** The open sheet moves to its new height. */
  changeSnapPoints(snapPoints: SnapPoint[]): void;
}

/** Outside `StackBottomSheet` nothing shows, and whoever waits for the end of a sheet is let go. */
const noSheet: AppSheetHandle = {
  present: (_type, _element, _snapPoints, _options, onDismiss) => onDismiss?.(),
  dismiss() {},
  dismissAll() {},
  changeSnapPoints() {},
};

export const StackBottomSheetContext = createContext<AppSheetHandle>(noSheet);

/** The sheet of the trading screens. */
export const useAppSheet = (): AppSheetHandle => useContext(StackBottomSheetContext);
