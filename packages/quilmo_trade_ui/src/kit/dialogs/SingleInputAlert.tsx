import type { ThemeData } from '@kestrelvane/ui_base';
import { askForText } from './ask';
import type { TextQuestionTexts } from './TextQuestion';

/** Asks for a text. Emits it, or undefined when the user would rather not give one. */
export const SingleInputAlert = (options: TextQuestionTexts & { theme: ThemeData }) =>
  askForText(options);
