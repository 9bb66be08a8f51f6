/** Opens the coin market that a link to the app names. */
export function initAppUrl(): void {}
