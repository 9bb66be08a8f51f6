import { InteractionManager } from 'react-native-web';

/**
 * Long lists render further rows when no animation is running. react-native-web loses the end of an
 * animation that comes while it runs delayed tasks, and then no list on the page ever renders more
 * rows. So animations aren't reported to it: in a browser they don't need the main thread.
 */
Object.assign(InteractionManager, {
  createInteractionHandle: () => 1,
  clearInteractionHandle: () => {},
});
// With a deadline, tasks don't wait for an idle browser, which a rush of new prices may never
// allow.
InteractionManager.setDeadline(8);

export { InteractionManager };
