import { createContext, useContext } from 'react';

/**
 * The function that closes the sheets around a component: those of the trading screens, or those of
 * the app.
 */
export const CloseSheetsContext = createContext<() => void>(() => {});

export const useCloseSheets = (): (() => void) => useContext(CloseSheetsContext);
