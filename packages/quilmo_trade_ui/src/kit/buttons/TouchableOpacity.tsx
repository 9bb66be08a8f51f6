import { TouchableOpacity as PlatformTouchable } from 'react-native';
import { Constants } from '../text/Constants';
import { GestureTouchable, type GestureTouchableProps } from './GestureTouchable';

export interface TouchableOpacityProps extends GestureTouchableProps {
  useGesture?: boolean;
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
