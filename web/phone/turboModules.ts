/**
 * Returns null for every native module. Libraries look up their modules while they load, but in
 * browsers each library has its own code for them.
 */
export const TurboModuleRegistry = {
  get: () => null,
  getEnforcing: () => null,
};

export const codegenNativeCommands = () => ({});
