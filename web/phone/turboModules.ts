/**
 * Libraries ask for their native halves while they load. None exists in a browser: each brings
 * a part of its own for it, and asks for the native one without using it.
 */
export const TurboModuleRegistry = {
  get: () => null,
  getEnforcing: () => null,
};

export const codegenNativeCommands = () => ({});
