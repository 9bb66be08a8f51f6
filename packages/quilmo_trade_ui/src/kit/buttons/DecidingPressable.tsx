import { Pressable, type PressableProps, type StyleProp, type ViewStyle } from 'react-native';
import { useDecision } from '../presses/useDecision';

interface DecidingPressableProps extends Omit<PressableProps, 'onPress' | 'style'> {
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A `Pressable` that sends, creates, confirms, stops, cancels or deletes something: see `useDecision`. */
export const DecidingPressable = ({ onPress, style, ...props }: DecidingPressableProps) => {
  const { isIgnoring, paleStyle, ...decision } = useDecision(onPress);
  return (
    <Pressable
      {...props}
      {...decision}
      aria-disabled={isIgnoring || undefined}
      style={[style, paleStyle]}
    />
  );
};
