import GorhomBottomSheet, { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { type FC, type ReactNode, useCallback, useEffect, useEffectEvent, useRef } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Easing } from 'react-native-reanimated';
import { TapShield } from '../widgets/TapShield';
import { SheetScrollContext } from './SheetScrollView';
import { SizeListenerRepair } from './SizeListenerRepair';

/** A height in points, or a share of the height that the sheet may take, such as "50%". */
export type SnapPoint = number | string;

export interface BottomSheetProps {
  /** Turning it off closes the sheet, for good: the next opening needs a new one. */
  open: boolean;
  /** Heights that the sheet may rest at, lowest first. It opens at the first. */
  snapPoints: SnapPoint[];
  /** What stays free above a sheet of full height. */
  topInset?: number;
  /** Dragging the handle moves the sheet. */
  dragHandle?: boolean;
  /** Dragging the content moves the sheet. */
  dragContent?: boolean;
  /** Dragging the sheet down closes it. */
  dragDownCloses?: boolean;
  /** Fills the area behind the sheet and keeps touches from what lies below. */
  backdrop?: ReactNode;
  Handle?: FC;
  Background?: FC<{ style?: StyleProp<ViewStyle> }>;
  style?: StyleProp<ViewStyle>;
  /** The user is dragging the sheet away: time to turn `open` off. */
  onClosing?: () => void;
  /** The sheet has gone, whatever closed it. */
  onClosed: () => void;
  children?: ReactNode;
}

/** The library's own movement takes a second outside Android, and it counts as one for that long. */
const MOVEMENT = { duration: 250, easing: Easing.out(Easing.exp) };
const MAX_CLOSING_MS = 500;

/**
 * The one place that touches the sheet library; everyone else goes through `ModalSheet`, which
 * loads this file when the first sheet opens.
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

  const onAnimate = useCallback(
    (_from: number, to: number) => {
      hasMoved.current = true;
      if (to === -1) onClosing?.();
    },
    [onClosing],
  );

  const reportClosed = useEffectEvent(onClosed);

  useEffect(() => {
    if (open) return;
    sheet.current?.close();
    // The library keeps quiet about the end of a closing that a layout interrupts, and about one
    // that comes before the sheet had a size.
    const overdue = setTimeout(() => reportClosed(), hasMoved.current ? MAX_CLOSING_MS : 0);
    return () => clearTimeout(overdue);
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
          enableHandlePanningGesture={open && dragHandle}
          enableContentPanningGesture={open && dragContent}
          enablePanDownToClose={dragDownCloses}
          handleComponent={Handle ?? null}
          backgroundComponent={Background ?? null}
          style={style}
          animationConfigs={MOVEMENT}
          // By default everything in the sheet is one slider, called "Bottom Sheet".
          accessible={false}
          accessibilityRole={null}
          accessibilityLabel={null}
          onAnimate={onAnimate}
          onClose={onClosed}
        >
          <SheetScrollContext value={BottomSheetScrollView}>{children}</SheetScrollContext>
          <TapShield />
        </GorhomBottomSheet>
      </SizeListenerRepair>
    </GestureHandlerRootView>
  );
};

export default BottomSheet;
