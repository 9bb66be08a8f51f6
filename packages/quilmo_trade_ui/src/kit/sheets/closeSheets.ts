import { createContext, useContext } from 'react';

/** Closes all sheets of the nearest sheet host. */
export const CloseSheetsContext = createContext<() => void>(() => {});

export const useCloseSheets = (): (() => void) => useContext(CloseSheetsContext);
