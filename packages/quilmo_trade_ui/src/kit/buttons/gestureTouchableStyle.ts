import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/** The inner view fills the height of the outer one and centres what it holds. */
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
