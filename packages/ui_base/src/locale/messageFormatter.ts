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

/**
 * Looks up a message. An id without a message is used as the text, with its placeholders filled.
 */
export type Str = (id: string, values?: MessageValues) => string;

export interface MessageFormatter {
  str: Str;
  stn: Stn;
  numberFormat: NumberFormat;
}

/** `{name}` stands for a value. The message tables use no other syntax. */
const PLACEHOLDER = /\{\s*(\w+)\s*\}/g;

/**
 * Replaces the placeholders of a message by their values. Returns undefined when a value is
 * missing: half a sentence would mislead.
 */
const fill = (text: string, values: MessageValues): string | undefined => {
  let isComplete = true;
  // Converts the message to text first, since servers may send a number.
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
      // Reads only own properties: ids may come from servers, and `messages` also inherits
      // properties such as "constructor".
      const text = Object.hasOwn(messages, id) ? messages[id] : undefined;
      return (text ? fill(text, values) : undefined) ?? fill(id, values) ?? id;
    },
    stn: createNumberFormatter(numberFormat),
    numberFormat,
  };
};
