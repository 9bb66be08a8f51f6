import { createContext, useContext } from 'react';

/** Off while the first bot, and so the header above it, is scrolled out of sight. */
export const HeaderVisibleContext = createContext(true);

export const useHeaderVisible = (): boolean => useContext(HeaderVisibleContext);
