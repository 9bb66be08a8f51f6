/**
 * The bundle that `npm test` makes and checks: the app as a phone starts it, and the means to open
 * its pages from outside.
 */
import '../index.native';
import './remoteControl';
