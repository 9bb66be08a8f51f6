import { InteractionManager } from 'react-native-web';

/**
 * Long lists draw their further rows when no animation runs. The toolkit loses the end of one that
 * comes while it works off what has waited, and no list of the page ever grows again. So it is told
 * of no animations: in a browser they don't need the script for themselves.
 */
Object.assign(InteractionManager, {
  createInteractionHandle: () => 1,
  clearInteractionHandle: () => {},
});
// With a deadline it doesn't wait for an idle moment either, which a storm of prices leaves none.
InteractionManager.setDeadline(8);

export { InteractionManager };
