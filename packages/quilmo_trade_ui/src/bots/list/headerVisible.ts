import { createContext, useContext } from 'react';

/** False while the first bot is scrolled out of view, and the list's header above it, too. */
export const HeaderVisibleContext = createContext(true);

export const useHeaderVisible = (): boolean => useContext(HeaderVisibleContext);
