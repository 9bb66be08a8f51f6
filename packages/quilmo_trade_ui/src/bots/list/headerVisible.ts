import { createContext, useContext } from 'react';

/**
 * Whether the list's header may be visible: false while the first bot, which is below the header,
 * is scrolled out of view.
 */
export const HeaderVisibleContext = createContext(true);

export const useHeaderVisible = (): boolean => useContext(HeaderVisibleContext);
