/** Does nothing: on phones, people press buttons with their fingers. */
export const ignoreKeyPresses = (): void => {};
