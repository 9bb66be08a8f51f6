import { createContext } from 'react';

/** False while a form is mounted but hidden: its live values send no requests then. */
export const FormVisibleContext = createContext(true);
