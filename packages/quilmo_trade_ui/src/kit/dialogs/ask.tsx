import { type Str, type ThemeData, useStr } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import type { Observable } from 'rxjs';
import { AlertBaseContainer } from './AlertBaseContainer';
import { type CommonAlertOptions, CommonAlertPage } from './CommonAlertPage';
import { createDialogStream } from './dialogStream';
import { ListQuestion, type ListQuestionTexts } from './ListQuestion';
import { type CustomSheetOptions, QuestionSheet } from './QuestionSheet';
import { TextQuestion, type TextQuestionTexts } from './TextQuestion';

/*
 * All questions to the user go through these functions. Each subscription shows a dialog, emits the
 * answer and completes. It completes without an answer if the next dialog of its kind replaces this
 * one. Unsubscribing closes the dialog. Colours and language are those of the screen.
 */

/** The texts of a dialog, or a function that translates them when the dialog is rendered. */
type Translatable<Texts extends object> = Texts | (($st: Str) => Texts);

const isFunction = <Texts extends object>(
  texts: Translatable<Texts>,
): texts is ($st: Str) => Texts => typeof texts === 'function';

const translate = <Texts extends object>(texts: Translatable<Texts>, $st: Str): Texts =>
  isFunction(texts) ? texts($st) : texts;

interface QuestionProps<Texts extends object> {
  texts: Translatable<Texts>;
  render: (texts: Texts) => ReactNode;
}

const Question = <Texts extends object>({ texts, render }: QuestionProps<Texts>) =>
  render(translate(texts, useStr()));

interface DialogTexts {
  title?: string;
  content?: ReactNode;
  /** The theme of the dialog; by default that of the screen. */
  theme?: ThemeData;
}

interface ChoiceTexts<Answer> extends DialogTexts {
  /** One or two buttons, from left to right. */
  buttons: readonly { text: string; answer: Answer }[];
  /**
   * The answer if the user leaves the dialog without pressing a button, as screen readers allow.
   */
  whenClosed: Answer;
}

const choices = createDialogStream();

/** Shows a dialog and emits the answer of the pressed button. */
export const askWhich = <Answer,>(
  texts: Translatable<ChoiceTexts<Answer>>,
  dialogs = choices,
): Observable<Answer> =>
  dialogs.show<Answer>(({ answer }) => (
    <Question
      texts={texts}
      render={({ buttons, whenClosed, ...dialogTexts }) => (
        <AlertBaseContainer
          {...dialogTexts}
          actions={buttons.map((button) => ({
            name: button.text,
            callBack: () => answer(button.answer),
          }))}
          onCancel={() => answer(whenClosed)}
        />
      )}
    />
  ));

interface YesOrNoTexts extends DialogTexts {
  no?: string;
  yes?: string;
}

/** Asks a question with a yes and a no button. Emits whether the user agrees. */
export const ask = (texts: Translatable<YesOrNoTexts>): Observable<boolean> =>
  askWhich(($st) => {
    const { no, yes, ...dialogTexts } = translate(texts, $st);
    return {
      ...dialogTexts,
      buttons: [
        { text: no ?? $st('button_cancel'), answer: false },
        { text: yes ?? $st('trading_confirm'), answer: true },
      ],
      whenClosed: false,
    };
  });

interface NoticeTexts extends DialogTexts {
  ok?: string;
}

const notices = createDialogStream();

/** Shows a message with one button. Emits true when the user presses the button. */
export const showNotice = (texts: Translatable<NoticeTexts>): Observable<true> =>
  askWhich<true>(($st) => {
    const { ok, ...dialogTexts } = translate(texts, $st);
    return {
      ...dialogTexts,
      buttons: [{ text: ok ?? $st('trade_enter'), answer: true }],
      whenClosed: true,
    };
  }, notices);

const textQuestions = createDialogStream();

/** Asks for a text. Emits the text, or undefined if the user cancels. */
export const askForText = (
  texts: Translatable<TextQuestionTexts>,
): Observable<string | undefined> =>
  textQuestions.show<string | undefined>(({ answer }) => (
    <Question
      texts={texts}
      render={(translated) => (
        <TextQuestion {...translated} onCancel={() => answer(undefined)} onOK={answer} />
      )}
    />
  ));

const lists = createDialogStream();

/**
 * Lets the user select an item from a list. Emits the key of the item, or undefined if the user
 * leaves the dialog without a choice.
 */
export const askFromList = <Key extends string>(
  texts: Translatable<ListQuestionTexts<Key>>,
): Observable<Key | undefined> =>
  lists.show<Key | undefined>(({ answer }) => (
    <Question
      texts={texts}
      render={(translated) => (
        <ListQuestion {...translated} onCancel={() => answer(undefined)} onChoose={answer} />
      )}
    />
  ));

const customDialogs = createDialogStream();

/** Shows a dialog with custom content, for answers that need more than a button or a text. */
export const askInDialog = <Answer,>(
  render: (answer: (value: Answer) => void) => ReactNode,
  dialogs = customDialogs,
): Observable<Answer> => dialogs.show<Answer>(({ answer }) => render(answer));

interface SheetTexts extends Omit<CommonAlertOptions, 'cancelTitle' | 'confirmTitle'> {
  no?: string;
  /** The text of the yes button. With `singleButton` it's the text of the only button. */
  yes?: string;
}

const sheets = createDialogStream({ slidesAway: true });

/**
 * Asks a question in its own sheet, above every other sheet. Emits whether the user agrees.
 * Dragging the sheet away and the back button count as a no.
 */
export const askInOwnSheet = (texts: Translatable<SheetTexts>): Observable<boolean> =>
  sheets.show<boolean>(({ answer, remove }) => (
    <Question
      texts={texts}
      render={({ no, yes, ...options }) => (
        <CommonAlertPage
          {...options}
          cancelTitle={no}
          confirmTitle={yes}
          onCancel={() => answer(false)}
          onConfirm={() => answer(true)}
          onClosed={remove}
        />
      )}
    />
  ));

/** Closes the sheet of `askInOwnSheet` without an answer. */
export const removeOwnSheet = (): void => sheets.removeOpen();

const customSheets = createDialogStream({ slidesAway: true });

/** Asks a question with custom content in its own sheet, above every other sheet. */
export const askInCustomSheet = <Answer,>(
  render: (answer: (value: Answer) => void) => ReactNode,
  options: CustomSheetOptions<Answer>,
  ownSheets = customSheets,
): Observable<Answer> =>
  ownSheets.show<Answer>((controls) => (
    <QuestionSheet {...options} {...controls} render={render} />
  ));
