import type { ThemeData } from '@kestrelvane/ui_base';
import { askForText } from './ask';
import type { TextQuestionTexts } from './TextQuestion';

/** Asks for a text. Emits the text, or undefined if the user cancels. */
export const SingleInputAlert = (options: TextQuestionTexts & { theme: ThemeData }) =>
  askForText(options);
