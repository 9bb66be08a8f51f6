import { createContext, useContext } from 'react';

/** How often the user has pulled the list around to refresh it. */
export const PullsContext = createContext(0);

/** Changes with each pull: what a header or a row has fetched by itself is then out of date, too. */
export const usePulls = (): number => useContext(PullsContext);
