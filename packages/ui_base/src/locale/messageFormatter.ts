import {
  createNumberFormat,
  createNumberFormatter,
  type NumberFormat,
  type Stn,
} from './numberFormatter';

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
  numberFormat: NumberFormat;
}

/** `{name}`, where a value goes: the tables use no other sign of a message format. */
const PLACEHOLDER = /\{\s*(\w+)\s*\}/g;

/** Gives nothing for a text that lacks a value: half a sentence would mislead. */
const fill = (text: string, values: MessageValues): string | undefined => {
  let isComplete = true;
  // What a server calls its message may be a number.
  const filled = String(text).replace(PLACEHOLDER, (_placeholder, name: string) => {
    isComplete &&= Object.hasOwn(values, name);
    return String(values[name] ?? '');
  });
  return isComplete ? filled : undefined;
};

export const createMessageFormatter = ({ locale, messages }: LocaleRecord): MessageFormatter => {
  const numberFormat = createNumberFormat(locale);
  return {
    str: (id, values = {}) => {
      if (!id) return '';
      // Servers name messages too, and a record knows more names than its own.
      const text = Object.hasOwn(messages, id) ? messages[id] : undefined;
      return (text ? fill(text, values) : undefined) ?? fill(id, values) ?? id;
    },
    stn: createNumberFormatter(numberFormat),
    numberFormat,
  };
};
