/**
 * The bundle that `npm test` makes and checks: the app as a phone starts it, and the means to open
 * its pages from outside.
 */
import '../index.native';
import { StackActions, TabActions } from '@react-navigation/native';
import { navigationRef } from '../src/navigation/navigationRef';
import { openedWith } from './openedWith';

const hand = { navigationRef, openedWith, StackActions, TabActions };
export type AppHand = typeof hand;

Object.assign(globalThis, { kestrelvaneApp: hand });
