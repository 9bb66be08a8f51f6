/*
 * Hands a date formatter to components. Without a provider, they get one that puts the year first.
 */
import { createContext, useContext } from 'react';
import { DateFormatter } from './DateFormatter';
import { DateFormatterType } from './DateFormatterType';

export const DateFormatterContext = createContext(new DateFormatter(DateFormatterType.ymd));

export const useDateFormatter = (): DateFormatter => useContext(DateFormatterContext);
