import { PText } from '@kestrelvane/quilmo_trade_ui';
import { useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import type { Observable } from 'rxjs';

/** Asks questions and keeps what became of them: each answer, and that the asker has been let go. */
export const useAnswers = () => {
  const [answers, setAnswers] = useState<readonly string[]>([]);
  const note = (text: string) => setAnswers((earlier) => [...earlier, text]);
  return {
    answers,
    note,
    ask: (name: string, question: Observable<unknown>) =>
      question.subscribe({
        next: (answer) => note(`${name}: ${JSON.stringify(answer) ?? 'nothing'}`),
        complete: () => note(`${name} ended`),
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
