import { View } from 'react-native-web';

/**
 * Returns a plain view for each native view that a library declares. Libraries do so while they
 * load, even for views that they never use in a browser.
 */
export default function codegenNativeComponent() {
  return View;
}
