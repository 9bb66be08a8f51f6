/**
 * Entry point of the bundle that `npm test` builds and checks: the app as a phone starts it, with a
 * remote control that opens its pages.
 */
import '../index.native';
import './remoteControl';
