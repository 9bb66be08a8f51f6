import type { ComponentProps, ReactElement } from 'react';
import type { Insets } from 'react-native';
import {
  View,
  Pressable as WebPressable,
  TouchableOpacity as WebTouchableOpacity,
} from 'react-native-web';

type PressableProps = ComponentProps<typeof WebPressable>;
type TouchableOpacityProps = ComponentProps<typeof WebTouchableOpacity>;

/**
 * Renders the touch area of a control with `hitSlop`, which react-native-web lacks: an invisible
 * part of the control that extends beyond its edges.
 */
function touchArea(slop: number | Insets | null | undefined): ReactElement | undefined {
  if (!slop) return undefined;
  const edge = (side: keyof Insets) => -(typeof slop === 'number' ? slop : (slop[side] ?? 0));
  const edges = {
    top: edge('top'),
    right: edge('right'),
    bottom: edge('bottom'),
    left: edge('left'),
  };
  return <View style={{ position: 'absolute', zIndex: -1, ...edges }} />;
}

export function Pressable({ hitSlop, children, ...props }: PressableProps) {
  // react-native-web overwrites `aria-disabled`, but not its older name.
  const state = { accessibilityDisabled: props['aria-disabled'] };
  return (
    <WebPressable {...props} {...state}>
      {(state) => (
        <>
          {touchArea(hitSlop)}
          {typeof children === 'function' ? children(state) : children}
        </>
      )}
    </WebPressable>
  );
}

export function TouchableOpacity({ hitSlop, children, ...props }: TouchableOpacityProps) {
  return (
    <WebTouchableOpacity {...props}>
      {touchArea(hitSlop)}
      {children}
    </WebTouchableOpacity>
  );
}
