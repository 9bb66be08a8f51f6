import {
  type Insets,
  TouchableOpacity as PlatformTouchable,
  type TouchableOpacityProps as PlatformTouchableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { Constants } from '../text/Constants';
import { GestureTouchable } from './GestureTouchable';

type PressHandlers = 'onPress' | 'onLongPress' | 'onPressIn' | 'onPressOut';

export interface TouchableOpacityProps
  extends Omit<PlatformTouchableProps, PressHandlers | 'hitSlop'>,
    Partial<Record<PressHandlers, () => void>> {
  hitSlop?: number | Insets;
  useGesture?: boolean;
  /** For the inner view that the gesture system's touchable puts around its children. */
  touchViewStyle?: StyleProp<ViewStyle>;
}

/** A thumb needs 44 points; many buttons are drawn a little lower. */
const THUMB_SLOP = { top: 2, bottom: 2 };

/** Dims when pressed. Inside Android's sheets only the gesture system hears every press. */
export const TouchableOpacity = ({
  useGesture,
  touchViewStyle,
  hitSlop = THUMB_SLOP,
  ...props
}: TouchableOpacityProps) =>
  useGesture || Constants.isAndroid ? (
    <GestureTouchable
      accessibilityRole="button"
      {...props}
      hitSlop={hitSlop}
      touchViewStyle={touchViewStyle}
    />
  ) : (
    <PlatformTouchable accessibilityRole="button" {...props} hitSlop={hitSlop} />
  );
