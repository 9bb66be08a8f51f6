/*
 * Asks for a text through `askForText`, with the theme required instead of optional.
 */
import type { ThemeData } from '@kestrelvane/ui_base';
import { askForText } from './ask';
import type { TextQuestionTexts } from './TextQuestion';

export const SingleInputAlert = (options: TextQuestionTexts & { theme: ThemeData }) =>
  askForText(options);
