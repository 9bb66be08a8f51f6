import { createContext, type ReactElement, useContext } from 'react';
import type { SnapPoint } from './ModalSheet';

export const StackBottomSheetType = { custom: 'custom' } as const;
export type StackBottomSheetType = (typeof StackBottomSheetType)[keyof typeof StackBottomSheetType];

export interface SheetOptions {
  /** Whether dragging the sheet down closes it; true by default. */
  dismissOnPanDown?: boolean;
  /** Whether dragging the content moves the sheet; true by default. */
  enableContentPanningGesture?: boolean;
}

export interface AppSheetHandle {
  /**
   * Shows an element in the sheet, after an open sheet has closed. Without `snapPoints` the sheet
   * keeps those of the previous one. `onDismiss` runs once, whatever closes the sheet.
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
  /** Changes the heights at which the open sheet may rest. The sheet moves to its new height. */
  changeSnapPoints(snapPoints: SnapPoint[]): void;
}

/**
 * Replaces the sheet outside of `StackBottomSheet`, where none can open. `onDismiss` runs at once,
 * because callers wait for it.
 */
const noSheet: AppSheetHandle = {
  present: (_type, _element, _snapPoints, _options, onDismiss) => onDismiss?.(),
  dismiss() {},
  dismissAll() {},
  changeSnapPoints() {},
};

export const StackBottomSheetContext = createContext<AppSheetHandle>(noSheet);

/** Returns the sheet that all trading screens share. */
export const useAppSheet = (): AppSheetHandle => useContext(StackBottomSheetContext);
