/*
 * Hands the locale and the formatter made from it to components, through two separate contexts.
 * Only the locale has a usable default: without a provider, `useLocale` returns "en", whereas the
 * hooks that write texts or figures throw.
 */
import { createContext, useContext } from 'react';
import type { LocaleRecord, MessageFormatter, Str } from './messageFormatter';
import type { NumberFormat, Stn } from './numberFormatter';

export const LocaleContext = createContext<LocaleRecord>({ locale: 'en', messages: {} });

export const MessageFormatterContext = createContext<MessageFormatter | undefined>(undefined);

const useMessageFormatter = (): MessageFormatter => {
  const formatter = useContext(MessageFormatterContext);
  if (!formatter) {
    throw new Error('Texts and figures can only be written below BaseProvider');
  }
  return formatter;
};

export const useLocale = (): string => useContext(LocaleContext).locale;

/**
 * Returns the same function until the provider gets a new formatter, so effects and memos may
 * depend on it.
 */
export const useStr = (): Str => useMessageFormatter().str;

export const useStn = (): Stn => useMessageFormatter().stn;

/**
 * Returns a function that formats numbers with decimals or significant digits. `useStn` only offers
 * to set the decimals.
 */
export const useNumberFormat = (): NumberFormat => useMessageFormatter().numberFormat;
