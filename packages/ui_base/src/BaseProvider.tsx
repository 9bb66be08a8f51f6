/*
 * Puts a locale, a theme and a date formatter into React contexts, where the hooks of the
 * components inside find them. The message formatter isn't passed in but derived from the locale,
 * so texts and figures change together with it.
 */
import { type ReactNode, useMemo } from 'react';
import type { DateFormatter } from './dates/DateFormatter';
import { DateFormatterContext } from './dates/DateFormatterContext';
import { LocaleContext, MessageFormatterContext } from './locale/LocaleContext';
import { createMessageFormatter, type LocaleRecord } from './locale/messageFormatter';
import { ThemeContext } from './theme/ThemeContext';
import type { ThemeData } from './theme/ThemeData';

interface BaseProviderProps {
  locale: LocaleRecord;
  theme: ThemeData;
  dateFormatter: DateFormatter;
  children?: ReactNode;
}

/** Provides all components inside it with texts, number and date formats, and colours. */
export const BaseProvider = ({ locale, theme, dateFormatter, children }: BaseProviderProps) => {
  // Compares `locale` by identity: a caller that creates an equal record at each render would
  // throw away the formatter's cached number formats, and render all components that use the
  // formatter again.
  const formatter = useMemo(() => createMessageFormatter(locale), [locale]);
  return (
    <MessageFormatterContext value={formatter}>
      <LocaleContext value={locale}>
        <ThemeContext value={theme}>
          <DateFormatterContext value={dateFormatter}>{children}</DateFormatterContext>
        </ThemeContext>
      </LocaleContext>
    </MessageFormatterContext>
  );
};
