import { Text } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, type TextStyle } from 'react-native';

const AnimatedText = Animated.createAnimatedComponent(Text);

interface FloatingLabelProps {
  text: string;
  /** On the border line, out of the way of what is typed. */
  isRaised: boolean;
  /** Where its upper edge lies while the field is empty. */
  restingTop: number;
  style: StyleProp<TextStyle>;
}

export const FloatingLabel = ({ text, isRaised, restingTop, style }: FloatingLabelProps) => {
  const [position] = useState(() => new Animated.Value(isRaised ? 1 : 0));

  useEffect(() => {
    const move = Animated.timing(position, {
      toValue: isRaised ? 1 : 0,
      duration: 200,
      // Neither place nor font size can be moved without the script.
      useNativeDriver: false,
    });
    move.start();
    return () => move.stop();
  }, [position, isRaised]);

  return (
    <AnimatedText
      numberOfLines={1}
      style={[
        styles.label,
        style,
        {
          top: position.interpolate({ inputRange: [0, 1], outputRange: [restingTop, -8] }),
          fontSize: position.interpolate({ inputRange: [0, 1], outputRange: [13, 12] }),
        },
      ]}
    >
      {text}
    </AnimatedText>
  );
};

const styles = StyleSheet.create({
  label: { position: 'absolute', height: 16, lineHeight: 16, pointerEvents: 'none' },
});
