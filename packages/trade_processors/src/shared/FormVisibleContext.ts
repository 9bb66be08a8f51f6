import { createContext } from 'react';

/** Whether a form is visible. A hidden form sends no requests. */
export const FormVisibleContext = createContext(true);
