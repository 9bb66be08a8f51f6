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
 * The one entrance for questions to the user. Each subscription asks once and ends with the answer. It
 * ends without one when the next question of its kind takes its place; whoever unsubscribes takes the
 * question away. Colours and language are those of the screen.
 */

/** The texts of a question, or what looks them up when it is drawn. */
type Worded<Texts extends object> = Texts | (($st: Str) => Texts);

const isLookup = <Texts extends object>(words: Worded<Texts>): words is ($st: Str) => Texts =>
  typeof words === 'function';

const wordsOf = <Texts extends object>(words: Worded<Texts>, $st: Str): Texts =>
  isLookup(words) ? words($st) : words;

interface QuestionProps<Texts extends object> {
  words: Worded<Texts>;
  draw: (texts: Texts) => ReactNode;
}

const Question = <Texts extends object>({ words, draw }: QuestionProps<Texts>) =>
  draw(wordsOf(words, useStr()));

interface DialogTexts {
  title?: string;
  content?: ReactNode;
  /** Only for those who were handed one. */
  theme?: ThemeData;
}

interface ChoiceTexts<Answer> extends DialogTexts {
  /** One or two, from left to right. */
  buttons: readonly { text: string; answer: Answer }[];
  /** The answer of those who leave without a button, as screen readers let them. */
  whenClosed: Answer;
}

const choices = createDialogStream();

/** Emits the answer of the pressed button. */
export const askWhich = <Answer,>(
  words: Worded<ChoiceTexts<Answer>>,
  dialogs = choices,
): Observable<Answer> =>
  dialogs.show<Answer>(({ answer }) => (
    <Question
      words={words}
      draw={({ buttons, whenClosed: closed, ...texts }) => (
        <AlertBaseContainer
          {...texts}
          actions={buttons.map((button) => ({
            name: button.text,
            callBack: () => answer(button.answer),
          }))}
          onCancel={() => answer(closed)}
        />
      )}
    />
  ));

interface YesOrNoTexts extends DialogTexts {
  no?: string;
  yes?: string;
}

/** Emits whether the user agrees. */
export const ask = (words: Worded<YesOrNoTexts>): Observable<boolean> =>
  askWhich(($st) => {
    const { no, yes, ...texts } = wordsOf(words, $st);
    return {
      ...texts,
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

/** Explains something. Emits true once the user has pressed its one button. */
export const showNotice = (words: Worded<NoticeTexts>): Observable<true> =>
  askWhich<true>(($st) => {
    const { ok, ...texts } = wordsOf(words, $st);
    return {
      ...texts,
      buttons: [{ text: ok ?? $st('trade_enter'), answer: true }],
      whenClosed: true,
    };
  }, notices);

const textQuestions = createDialogStream();

/** Emits what the user writes, or undefined when they would rather not. */
export const askForText = (words: Worded<TextQuestionTexts>): Observable<string | undefined> =>
  textQuestions.show<string | undefined>(({ answer }) => (
    <Question
      words={words}
      draw={(texts) => <TextQuestion {...texts} onCancel={() => answer(undefined)} onOK={answer} />}
    />
  ));

const lists = createDialogStream();

/** Lets the user pick one of a few. Emits its key, or undefined when nothing is to change. */
export const askFromList = <Key extends string>(
  words: Worded<ListQuestionTexts<Key>>,
): Observable<Key | undefined> =>
  lists.show<Key | undefined>(({ answer }) => (
    <Question
      words={words}
      draw={(texts) => (
        <ListQuestion {...texts} onCancel={() => answer(undefined)} onChoose={answer} />
      )}
    />
  ));

const customDialogs = createDialogStream();

/** Asks in a dialog that the caller draws, for answers that take more than a button or a text. */
export const askInDialog = <Answer,>(
  draw: (answer: (value: Answer) => void) => ReactNode,
  dialogs = customDialogs,
): Observable<Answer> => dialogs.show<Answer>(({ answer }) => draw(answer));

interface SheetTexts extends Omit<CommonAlertOptions, 'cancelTitle' | 'confirmTitle'> {
  no?: string;
  /** Also the text of a single button. */
  yes?: string;
}

const sheets = createDialogStream({ slidesAway: true });

/**
 * The trading screens' usual question: it rises from below, above every other sheet. Emits whether
 * the user agrees; dragging it away and the back key don't.
 */
export const askInOwnSheet = (words: Worded<SheetTexts>): Observable<boolean> =>
  sheets.show<boolean>(({ answer, remove }) => (
    <Question
      words={words}
      draw={({ no, yes, ...texts }) => (
        <CommonAlertPage
          {...texts}
          cancelTitle={no}
          confirmTitle={yes}
          onCancel={() => answer(false)}
          onConfirm={() => answer(true)}
          onClosed={remove}
        />
      )}
    />
  ));

/** Takes the question in the sheet away, unanswered. */
export const removeOwnSheet = (): void => sheets.removeOpen();

const customSheets = createDialogStream({ slidesAway: true });

/** Asks in a sheet like that, but one that the caller draws. */
export const askInCustomSheet = <Answer,>(
  draw: (answer: (value: Answer) => void) => ReactNode,
  options: CustomSheetOptions<Answer>,
  ownSheets = customSheets,
): Observable<Answer> =>
  ownSheets.show<Answer>((controls) => <QuestionSheet {...options} {...controls} draw={draw} />);
