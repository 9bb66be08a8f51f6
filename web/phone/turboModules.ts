/**
 * Libraries look up their native modules while they load. Browsers have none, and each library has
 * its own code for them, so null is enough.
 */
export const TurboModuleRegistry = {
  get: () => null,
  getEnforcing: () => null,
};

export const codegenNativeCommands = () => ({});
