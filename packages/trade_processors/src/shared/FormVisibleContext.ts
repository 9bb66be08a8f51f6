import { createContext } from 'react';

/** Whether a form is visible. The live values of a hidden form send no requests. */
export const FormVisibleContext = createContext(true);
