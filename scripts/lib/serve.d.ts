/** Returns the folder of the built app. */
export function buildForServices(root: string): Promise<string>;
