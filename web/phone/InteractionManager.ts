import { InteractionManager } from 'react-native-web';

/**
 * Hides animations from react-native-web. Long lists render further rows when no animation is
 * running. But react-native-web misses the end of an animation that comes while it runs delayed
 * tasks, and then no list on the page ever renders more rows. In a browser, animations don't need
 * the main thread.
 */
Object.assign(InteractionManager, {
  createInteractionHandle: () => 1,
  clearInteractionHandle: () => {},
});
// Sets a deadline, so that tasks don't wait for an idle browser, which a rush of new prices may
// never allow.
InteractionManager.setDeadline(8);

export { InteractionManager };
