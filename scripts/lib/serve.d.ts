/** Builds the app for the local services and returns its folder. */
export function buildForServices(): Promise<string>;
