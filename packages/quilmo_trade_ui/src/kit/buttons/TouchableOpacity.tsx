import { useId } from 'react';
import { TouchableOpacity as PlatformTouchable } from 'react-native';
import { Constants } from '../text/Constants';
import { unlessRepeated } from '../widgets/repeatedPresses';
import { GestureTouchable, type GestureTouchableProps } from './GestureTouchable';

export interface TouchableOpacityProps extends GestureTouchableProps {
  /** Uses the touchable of react-native-gesture-handler on iOS, too. */
  useGesture?: boolean;
}

/**
 * Enlarges the touch area, since many buttons are a little lower than the 44 points that a thumb
 * needs.
 */
const DEFAULT_HIT_SLOP = { top: 2, bottom: 2 };

/**
 * A button that dims while it is pressed. Android always uses the touchable of
 * react-native-gesture-handler, because React Native's own one misses presses inside sheets.
 */
export const TouchableOpacity = ({
  useGesture,
  touchViewStyle,
  hitSlop = DEFAULT_HIT_SLOP,
  ...props
}: TouchableOpacityProps) => {
  const id = useId();
  return useGesture || Constants.isAndroid ? (
    <GestureTouchable
      accessibilityRole="button"
      {...props}
      hitSlop={hitSlop}
      touchViewStyle={touchViewStyle}
    />
  ) : (
    <PlatformTouchable
      accessibilityRole="button"
      {...props}
      onPress={unlessRepeated(id, props.onPress)}
      hitSlop={hitSlop}
    />
  );
};
