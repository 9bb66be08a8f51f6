/*
 * Renders the native Android view where there is one to colour the shadow, and an ordinary view
 * elsewhere.
 */
import {
  type ColorValue,
  requireNativeComponent,
  StyleSheet,
  View,
  type ViewProps,
} from 'react-native';
import { Constants } from '../text/Constants';

export interface AndroidViewProps extends ViewProps {
  outlineSpotShadowColor?: ColorValue;
}

const AndroidView = requireNativeComponent<AndroidViewProps>('RNViewEx');

/** A plain view whose shadow keeps its colour on Android too. */
export const ViewEx = (props: ViewProps) => {
  if (!Constants.isAndroid) {
    return <View {...props} />;
  }
  // The colour may sit in nested styles, so they are merged first; without a style, it stays
  // undefined.
  const { shadowColor } = StyleSheet.flatten(props.style) ?? {};
  return <AndroidView {...props} outlineSpotShadowColor={shadowColor} />;
};
