import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import ToolkitBase, {
  type ScrollViewBaseProps,
} from 'react-native-web/dist/exports/ScrollView/ScrollViewBase';

const isHidden = ({ layoutMeasurement: { width, height } }: NativeScrollEvent) =>
  width === 0 && height === 0;

/**
 * The base of every scroll view and list of react-native-web. Shortly after the last movement, it
 * reports its scroll position once more, and if another page covers it by then, it reports 0. When
 * the view is visible again, it is at its old position but reports nothing, so that a list would
 * treat its visible rows as hidden. Therefore hidden views report nothing here.
 */
export default function ScrollViewBase({ onScroll, ...props }: ScrollViewBaseProps) {
  const notifyIfVisible = (event: NativeSyntheticEvent<NativeScrollEvent>) => {
    if (!isHidden(event.nativeEvent)) onScroll?.(event);
  };
  return <ToolkitBase {...props} onScroll={notifyIfVisible} />;
}
