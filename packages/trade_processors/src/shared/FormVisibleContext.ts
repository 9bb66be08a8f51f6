import { createContext } from 'react';

/** False while a form is kept out of sight: what it shows live then asks for nothing. */
export const FormVisibleContext = createContext(true);
