import { createContext, useContext } from 'react';

/** How often the user has pulled the surrounding list down to refresh it. */
export const RefreshCountContext = createContext(0);

/** Changes with each pull-to-refresh: headers and rows then refetch the data that they load themselves. */
export const useRefreshCount = (): number => useContext(RefreshCountContext);
