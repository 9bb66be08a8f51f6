/*
 * Keeps one bottom sheet above the app's screens and lets the components below the provider fill,
 * replace or close it through a context. The content in the provider's state decides whether the
 * sheet is open. Code, the back key and the sheet's own closing all end in the same dismiss
 * function.
 */
import {
  CloseSheetsContext,
  LayerLevel,
  ModalSheet,
  ScreenLayer,
  type SnapPoint,
} from '@kestrelvane/quilmo_trade_ui';
import {
  createContext,
  type ReactElement,
  type ReactNode,
  useCallback,
  useContext,
  useMemo,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import { BottomSheetBackdropLayer2 } from './sheet/BottomSheetBackdrop';
import { BottomSheetHandleView, EmptyHandleView } from './sheet/SheetHandle';
import { useBackPress } from './useBackPress';

export const AppSheetSnap = { small: 390, middle: 470, large: 560, full: '100%' } as const;

export interface AppSheetOptions {
  snapPoints?: SnapPoint[];
  /**
   * If false, the sheet has no handle, and the back key neither closes the sheet nor leaves the
   * screen.
   */
  enableHandlePanningGesture?: boolean;
  /**
   * True by default, whatever the handle option says: hiding the handle doesn't turn this off.
   */
  enableContentPanningGesture?: boolean;
}

export interface AppSheet {
  present(content: ReactElement, options?: AppSheetOptions): void;
  dismiss(): void;
}

export const AppSheetContext = createContext<AppSheet>({ present() {}, dismiss() {} });

/**
 * Returns functions that open and close the bottom sheet of the app's own screens. The trading
 * screens have another sheet.
 */
export const useAppSheet = (): AppSheet => useContext(AppSheetContext);

/**
 * Stands outside the component so that each render passes the same array.
 */
const DEFAULT_SNAP_POINTS = [AppSheetSnap.small];

interface SheetState {
  content?: ReactElement;
  options: AppSheetOptions;
}

export const AppSheetProvider = ({ children }: { children?: ReactNode }) => {
  const [{ content, options }, setSheetState] = useState<SheetState>({ options: {} });
  const {
    snapPoints = DEFAULT_SNAP_POINTS,
    enableHandlePanningGesture: dragHandle = true,
    enableContentPanningGesture: dragContent = true,
  } = options;

  const sheet = useMemo<AppSheet>(
    () => ({
      // Replaces the options as a whole: after a sheet at 560, a call without options opens at 390
      // again.
      present: (next, nextOptions = {}) => setSheetState({ content: next, options: nextOptions }),
      // Keeps the options, so that height and handle don't jump to the defaults as the content
      // goes. If nothing is shown, it returns the same state, so a repeated call changes nothing.
      dismiss: () => setSheetState((shown) => (shown.content ? { options: shown.options } : shown)),
    }),
    [],
  );

  useBackPress(
    useCallback(() => {
      // False leaves the key to the screen. With content shown the result is true, even where the
      // missing handle keeps the sheet open.
      if (!content) return false;
      if (dragHandle) sheet.dismiss();
      return true;
    }, [content, dragHandle, sheet]),
  );

  return (
    <AppSheetContext value={sheet}>
      <CloseSheetsContext value={sheet.dismiss}>
        <View style={styles.fill}>
          {children}
          <ScreenLayer level={LayerLevel.appSheet}>
            <ModalSheet
              open={content !== undefined}
              snapPoints={snapPoints}
              topInset={Constants.statusBarHeight}
              dragHandle={dragHandle}
              dragContent={dragContent}
              backdrop={<BottomSheetBackdropLayer2 />}
              Handle={dragHandle ? BottomSheetHandleView : EmptyHandleView}
              onClosing={sheet.dismiss}
            >
              {content}
            </ModalSheet>
          </ScreenLayer>
        </View>
      </CloseSheetsContext>
    </AppSheetContext>
  );
};

const styles = StyleSheet.create({ fill: { flex: 1 } });
