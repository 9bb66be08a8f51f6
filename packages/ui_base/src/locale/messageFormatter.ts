import { IntlMessageFormat } from 'intl-messageformat';
import { createNumberFormatter, type Stn } from './numberFormatter';

export type MessageTable = Readonly<Record<string, string>>;
export type MessageValues = Readonly<Record<string, string | number | null | undefined>>;

/** The app's language: its locale and the texts merged for it. */
export interface LocaleRecord {
  locale: string;
  messages: MessageTable;
}

/** Looks up a message. An id without a text shows itself, its own placeholders filled. */
export type Str = (id: string, values?: MessageValues) => string;

export interface MessageFormatter {
  str: Str;
  stn: Stn;
}

/** Braces hold placeholders and apostrophes quote them; any other text needs no parsing. */
const NEEDS_PARSING = /[{}']/;

const createTextFiller = (locale: string) => {
  const parsed = new Map<string, IntlMessageFormat | undefined>();

  const parse = (text: string) => {
    if (!parsed.has(text)) {
      let format: IntlMessageFormat | undefined;
      try {
        // A plain "<" before a letter is a comparison, not a tag.
        format = new IntlMessageFormat(text, locale, undefined, { ignoreTag: true });
      } catch {
        // Texts of servers come through here too, and may hold stray braces.
      }
      parsed.set(text, format);
    }
    return parsed.get(text);
  };

  /** Gives nothing for a text that can't be parsed, or that lacks a value. */
  return (text: string, values: MessageValues): string | undefined => {
    if (!NEEDS_PARSING.test(text)) {
      return text;
    }
    try {
      const filled = parse(text)?.format(values);
      return filled === undefined ? undefined : String(filled);
    } catch {
      return undefined;
    }
  };
};

export const createMessageFormatter = ({ locale, messages }: LocaleRecord): MessageFormatter => {
  const fill = createTextFiller(locale);
  return {
    str: (id, values = {}) => {
      if (!id) {
        return '';
      }
      // Servers name messages too, and a record knows more names than its own.
      const text = Object.hasOwn(messages, id) ? messages[id] : undefined;
      return (text ? fill(text, values) : undefined) ?? fill(id, values) ?? id;
    },
    stn: createNumberFormatter(locale),
  };
};
