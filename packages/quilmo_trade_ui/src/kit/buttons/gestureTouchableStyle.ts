import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/** Makes the inner view as high as the outer one and centres its children. */
export const gestureTouchableStyle = (
  style: StyleProp<ViewStyle>,
  touchViewStyle: StyleProp<ViewStyle>,
): StyleProp<ViewStyle> => [
  styles.content,
  { height: StyleSheet.flatten(style)?.height },
  touchViewStyle,
];

const styles = StyleSheet.create({
  content: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    maxWidth: '100%',
  },
});
