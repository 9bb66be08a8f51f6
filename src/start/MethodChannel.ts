/** Answers the questions of the app's native part. */
export const MethodChannel = {
  init(): void {},
};
