/*
 * Collects the answers of dialogs as strings in React state and prints them as one comma-separated
 * text, which can be found by its test ID.
 */
import { PText } from '@kestrelvane/quilmo_trade_ui';
import { useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import type { Observable } from 'rxjs';

/** Opens dialogs, and logs their answers and the end of each dialog's observable. */
export const useAnswers = () => {
  const [answers, setAnswers] = useState<readonly string[]>([]);
  // Appends to the latest state, so an answer and an end logged right after each other are both
  // kept.
  const log = (text: string) => setAnswers((last) => [...last, text]);
  return {
    answers,
    log,
    ask: (name: string, dialog: Observable<unknown>) =>
      dialog.subscribe({
        // `JSON.stringify(undefined)` gives undefined, so that answer is logged as "nothing",
        // while null is logged as "null".
        next: (answer) => log(`${name}: ${JSON.stringify(answer) ?? 'nothing'}`),
        complete: () => log(`${name} ended`),
      }),
  };
};

export const Answers = ({ answers }: { answers: readonly string[] }) => {
  const theme = useTheme();
  return (
    <PText testID="answers" style={{ color: theme.colorText }}>
      {answers.join(', ')}
    </PText>
  );
};
