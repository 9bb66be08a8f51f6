import type { ViewStyle } from 'react-native';
import { Constants } from '../device/Constants';

/**
 * The shadow of a raised view. Android derives the shadow from `elevation`. No screen uses this
 * function.
 */
export const shadow = (elevation = 4, shadowRadius = 6): ViewStyle =>
  Constants.isAndroid
    ? { elevation }
    : {
        shadowOffset: { width: 0, height: elevation },
        shadowColor: 'black',
        shadowOpacity: 0.1,
        shadowRadius,
      };
