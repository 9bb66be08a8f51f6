import { createContext, useContext } from 'react';

/** How often the user has pulled the surrounding list down to refresh it. */
export const RefreshCountContext = createContext(0);

/**
 * A number that changes with each pull-to-refresh. Headers and rows then refetch the data that they
 * load themselves.
 */
export const useRefreshCount = (): number => useContext(RefreshCountContext);
