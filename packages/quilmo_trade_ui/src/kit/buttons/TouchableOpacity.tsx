import { TouchableOpacity as PlatformTouchable } from 'react-native';
import { useDecision } from '../presses/useDecision';
import { Constants } from '../text/Constants';
import { GestureTouchable, type GestureTouchableProps } from './GestureTouchable';

interface PlainTouchableProps extends GestureTouchableProps {
  /** Uses the touchable of react-native-gesture-handler on iOS, too. */
  useGesture?: boolean;
}

export interface TouchableOpacityProps extends Omit<PlainTouchableProps, 'ref'> {
  /**
   * Whether the button sends, creates, confirms, stops, cancels or deletes something. After a result, it
   * ignores presses that may only repeat the last one.
   */
  decides?: boolean;
}

/**
 * Enlarges the touch area, since many buttons are a little lower than the 44 points that a thumb
 * needs.
 */
const DEFAULT_HIT_SLOP = { top: 2, bottom: 2 };

const PlainTouchable = ({
  useGesture,
  touchViewStyle,
  hitSlop = DEFAULT_HIT_SLOP,
  ...props
}: PlainTouchableProps) =>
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

const DecidingTouchable = ({ onPress, style, disabled = false, ...props }: PlainTouchableProps) => {
  const { isIgnoring, paleStyle, ...decision } = useDecision(onPress);
  return (
    <PlainTouchable
      {...props}
      {...decision}
      disabled={disabled}
      aria-disabled={disabled || isIgnoring}
      style={[style, paleStyle]}
    />
  );
};

/**
 * A button that dims while it is pressed. Android always uses the touchable of
 * react-native-gesture-handler, because React Native's own one misses presses inside sheets.
 */
export const TouchableOpacity = ({ decides, ...props }: TouchableOpacityProps) =>
  decides ? <DecidingTouchable {...props} /> : <PlainTouchable {...props} />;
