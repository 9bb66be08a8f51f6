import { type PropsWithChildren, useEffect, useState } from 'react';
import { Animated, Easing, type StyleProp, type ViewStyle } from 'react-native';

export interface PoppleViewProps extends PropsWithChildren {
  style?: StyleProp<ViewStyle>;
  /** The bar's width as a fraction of its container's width, 0 to 1. */
  scale: number;
}

/** A bar that animates changes of its width. */
export const PoppleView = ({ style, scale, children }: PoppleViewProps) => {
  const [width] = useState(() => new Animated.Value(scale * 100));

  useEffect(() => {
    const move = Animated.timing(width, {
      toValue: scale * 100,
      duration: 500,
      easing: Easing.linear,
      useNativeDriver: false,
      isInteraction: false,
    });
    move.start();
    return () => move.stop();
  }, [width, scale]);

  const percent = width.interpolate({ inputRange: [0, 100], outputRange: ['0%', '100%'] });
  return <Animated.View style={[style, { width: percent }]}>{children}</Animated.View>;
};
