import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

/**
 * The style of the inner view that react-native-gesture-handler puts between its touchable and the
 * children: as high as the touchable, with centred children.
 */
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
