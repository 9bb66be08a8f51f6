import { TouchableOpacity } from 'react-native-gesture-handler';
import { gestureTouchableStyle } from './gestureTouchableStyle';
import type { TouchableOpacityProps } from './TouchableOpacity';

export type GestureTouchableProps = Omit<TouchableOpacityProps, 'useGesture'>;

export const GestureTouchable = ({ style, touchViewStyle, ...props }: GestureTouchableProps) => (
  <TouchableOpacity
    {...props}
    containerStyle={style}
    style={gestureTouchableStyle(style, touchViewStyle)}
  />
);
