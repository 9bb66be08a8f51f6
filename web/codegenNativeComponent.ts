import { View } from 'react-native-web';

/**
 * Libraries declare their native views while they load, also those that they never draw in a
 * browser. A plain view is enough for them.
 */
export default function codegenNativeComponent() {
  return View;
}
