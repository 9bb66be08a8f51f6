import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native';
import ToolkitBase, {
  type ScrollViewBaseProps,
} from 'react-native-web/dist/exports/ScrollView/ScrollViewBase';

const isHidden = ({ layoutMeasurement: { width, height } }: NativeScrollEvent) =>
  width === 0 && height === 0;

/**
 * What every scroll view and list of the toolkit stands on. A moment after the last movement it
 * tells once more where it stands, and when another page has covered it by then, that it stands at
 * the top. Back on the screen it is where it was, without a word: a list would go on taking the rows
 * that can be seen for hidden ones. So what is hidden tells nothing.
 */
export default function ScrollViewBase({ onScroll, ...props }: ScrollViewBaseProps) {
  const notifyIfVisible = (event: NativeSyntheticEvent<NativeScrollEvent>) => {
    if (!isHidden(event.nativeEvent)) onScroll?.(event);
  };
  return <ToolkitBase {...props} onScroll={notifyIfVisible} />;
}
