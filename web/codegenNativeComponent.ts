import { View } from 'react-native-web';

/**
 * Libraries declare their native views while they load, even those that they never use in a
 * browser. A plain view is enough.
 */
export default function codegenNativeComponent() {
  return View;
}
