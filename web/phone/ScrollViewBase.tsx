import { useRef } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import ToolkitBase, {
  type ScrollViewBaseProps,
} from 'react-native-web/dist/exports/ScrollView/ScrollViewBase';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

const isHidden = ({ layoutMeasurement: { width, height } }: NativeScrollEvent) =>
  width === 0 && height === 0;

/**
 * The base of every scroll view and list of react-native-web. It reports the last movement with a
 * delay, and if another page covers the view by then, it reports the position 0. When the view is
 * visible again, it is at its old position but reports nothing, so that a list would treat its
 * visible rows as hidden, or not render them at all. Therefore a hidden view reports its position
 * here only when it is visible again.
 */
export default function ScrollViewBase({ onScroll, onLayout, ...props }: ScrollViewBaseProps) {
  const delayedEvent = useRef<ScrollEvent>(undefined);

  const notifyWhenVisible = (event: ScrollEvent) => {
    const isDelayed = isHidden(event.nativeEvent);
    delayedEvent.current = isDelayed ? event : undefined;
    if (!isDelayed) onScroll?.(event);
  };
  // Called when the view's size changes, and when the view is visible again.
  const handleLayout = (event: LayoutChangeEvent) => {
    onLayout?.(event);
    // The event reads the view's position only now.
    if (delayedEvent.current) notifyWhenVisible(delayedEvent.current);
  };
  return <ToolkitBase {...props} onScroll={notifyWhenVisible} onLayout={handleLayout} />;
}
