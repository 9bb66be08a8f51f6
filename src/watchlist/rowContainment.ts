/** What browsers need for each row of a watchlist: nothing on phones. */
export const rowContainment = {};
