import GorhomBottomSheet, { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { type FC, type ReactNode, useCallback, useEffect, useEffectEvent, useRef } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Easing } from 'react-native-reanimated';
import { endPauseForQuestion } from '../presses/repeatPause';
import { TapShield } from '../presses/TapShield';
import { SheetScrollContext } from './SheetScrollView';
import { SizeListenerRepair } from './SizeListenerRepair';

/** A height in points, or a percentage of the maximum height, such as "50%". */
export type SnapPoint = number | string;

export interface BottomSheetProps {
  /** Whether the sheet is open. False closes it for good: to open it again, mount a new sheet. */
  open: boolean;
  /** The heights at which the sheet may rest, lowest first. The sheet opens at the first one. */
  snapPoints: SnapPoint[];
  /** The space that stays free above the sheet at its maximum height. */
  topInset?: number;
  /** Whether dragging the handle moves the sheet. */
  dragHandle?: boolean;
  /** Whether dragging the content moves the sheet. */
  dragContent?: boolean;
  dragDownCloses?: boolean;
  /** An element that fills the area behind the sheet and blocks touches there. */
  backdrop?: ReactNode;
  Handle?: FC;
  Background?: FC<{ style?: StyleProp<ViewStyle> }>;
  style?: StyleProp<ViewStyle>;
  /** Called when the user drags the sheet away. The parent has to set `open` to false. */
  onClosing?: () => void;
  /** Called when the sheet has disappeared, whatever closed it. */
  onClosed: () => void;
  children?: ReactNode;
}

/**
 * A shorter animation than the library's: outside Android the default one takes a second, and the
 * sheet counts as moving for that long.
 */
const ANIMATION = { duration: 250, easing: Easing.out(Easing.exp) };
const MAX_CLOSING_MS = 500;

/**
 * The only component that uses the sheet library. Other code uses `ModalSheet`, which loads this
 * file when the first sheet opens.
 */
export const BottomSheet = ({
  open,
  snapPoints,
  topInset = 0,
  dragHandle = true,
  dragContent = true,
  dragDownCloses = true,
  backdrop,
  Handle,
  Background,
  style,
  onClosing,
  onClosed,
  children,
}: BottomSheetProps) => {
  const sheet = useRef<GorhomBottomSheet>(null);
  const hasMoved = useRef(false);

  // On a busy phone, the library may still report the closing after the time-out below has ended
  // it. Such a report would close the next sheet.
  const hasClosed = useRef(false);

  const onAnimate = useCallback(
    (_from: number, to: number) => {
      hasMoved.current = true;
      if (to === -1 && !hasClosed.current) onClosing?.();
    },
    [onClosing],
  );

  useEffect(endPauseForQuestion, []);

  const reportClosed = () => {
    if (hasClosed.current) return;
    hasClosed.current = true;
    onClosed();
  };
  const handleTimeout = useEffectEvent(reportClosed);

  useEffect(() => {
    if (open) return;
    sheet.current?.close();
    // Calls `onClosed` after a while. The library doesn't call it if a layout change interrupts the
    // closing, or if the sheet is closed before it has a size.
    const timer = setTimeout(() => handleTimeout(), hasMoved.current ? MAX_CLOSING_MS : 0);
    return () => clearTimeout(timer);
  }, [open]);

  return (
    <GestureHandlerRootView style={StyleSheet.absoluteFill} pointerEvents="box-none">
      {open && backdrop}
      <SizeListenerRepair>
        <GorhomBottomSheet
          ref={sheet}
          snapPoints={snapPoints}
          enableDynamicSizing={false}
          topInset={topInset}
          enableHandlePanningGesture={dragHandle}
          enableContentPanningGesture={dragContent}
          enablePanDownToClose={dragDownCloses}
          handleComponent={Handle ?? null}
          backgroundComponent={Background ?? null}
          style={style}
          animationConfigs={ANIMATION}
          // Removes the library's defaults, by which screen readers treat the whole sheet as one
          // slider, called "Bottom Sheet".
          accessible={false}
          accessibilityRole={null}
          accessibilityLabel={null}
          onAnimate={onAnimate}
          onClose={reportClosed}
        >
          <SheetScrollContext value={BottomSheetScrollView}>{children}</SheetScrollContext>
          <TapShield />
        </GorhomBottomSheet>
      </SizeListenerRepair>
    </GestureHandlerRootView>
  );
};

export default BottomSheet;
