import { createContext, useContext } from 'react';

/** Closes every sheet of the nearest sheet host. */
export const CloseSheetsContext = createContext<() => void>(() => {});

export const useCloseSheets = (): (() => void) => useContext(CloseSheetsContext);
