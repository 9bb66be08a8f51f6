/*
 * Runs the test on one scrolling screen. The answers are kept in a map from question index to
 * answer index; submitting requires a full map, has the model mark it, and then either opens the
 * failure screen with the marked answers or subscribes to the host's `passAction`. The success
 * screen opens only once that action emits `passed: true`, so passing the local check is not
 * enough.
 */
import { failureText } from '@kestrelvane/trade_processors';
import { useStr, useStyle } from '@kestrelvane/ui_base';
import {
  type NavigationProp,
  type ParamListBase,
  useFocusEffect,
  useNavigation,
} from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { PButton } from '../../kit/buttons/PButton';
import { toast } from '../../kit/feedback/toast';
import { withProgress } from '../../kit/feedback/withProgress';
import { useRouteParams } from '../../kit/host/useRouteParams';
import { type ExamFailedParams, type ExamParams, examRoutes } from './examRoutes';
import { createExamStyle } from './examStyle';
import { type ExamAnswers, LeverageCoinExamModel } from './LeverageCoinExamModel';
import { LeverageCoinExamQItem } from './LeverageCoinExamQItem';

const NO_ANSWERS: ExamAnswers = new Map();

/** The test that a user must pass before trading leveraged tokens. */
export const LeverageCoinExam = () => {
  const str = useStr();
  const styles = useStyle(createExamStyle);
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { passAction } = useRouteParams<ExamParams>();
  const exam = LeverageCoinExamModel.useExam();
  const list = useRef<ScrollView>(null);
  const [answers, setAnswers] = useState(NO_ANSWERS);
  // Comparing counts is enough, because keys come from `exam` and a withdrawn answer is deleted,
  // not stored as undefined: with four questions, three entries mean that one is open.
  const isComplete = answers.size === exam.length;

  // Losing focus clears the answers and regaining it scrolls to the top, so a retry after a
  // failure starts blank. The callback must stay the same between renders: a new one would run the
  // cleanup and wipe the answers after every press.
  useFocusEffect(
    useCallback(() => {
      list.current?.scrollTo({ y: 0, animated: false });
      return () => setAnswers(NO_ANSWERS);
    }, []),
  );

  const choose = (question: number, answer: number) => {
    // A copy, because React ignores a state update with the same object and `NO_ANSWERS` is
    // shared. Pressing the chosen answer again withdraws it.
    const next = new Map(answers);
    if (next.get(question) === answer) next.delete(question);
    else next.set(question, answer);
    setAnswers(next);
  };
  const submit = () => {
    if (!isComplete) {
      toast(str('question_not_answer_end'));
      return;
    }
    const [isPassed, wrongIndexs] = LeverageCoinExamModel.checkAnswer(answers, exam);
    if (!isPassed) {
      // These params keep the submitted map: clearing the state on blur swaps in another map and
      // does not empty this one.
      const params: ExamFailedParams = { answer: answers, exam, wrongIndexs };
      navigation.navigate(examRoutes.failed, params);
      return;
    }
    if (!passAction) {
      toast('no passAction');
      return;
    }
    const showFailure = (error: string) => toast(str('submit_error', { error }));
    withProgress(passAction).subscribe({
      next: ({ passed }) => {
        if (passed) navigation.navigate(examRoutes.success);
        else showFailure('result is false');
      },
      error: (failure: unknown) => showFailure(failureText(failure, str)),
    });
  };

  return (
    <ScrollView ref={list} style={styles.page} contentContainerStyle={styles.list}>
      {exam.map((item) => (
        <LeverageCoinExamQItem
          key={item.qIndex}
          item={item}
          userSelectIndex={answers.get(item.qIndex)}
          onPress={(answer) => choose(item.qIndex, answer)}
        />
      ))}
      <View style={styles.line} />
      <PButton
        type="primary"
        fakeDisable={!isComplete}
        text={str('trade_submit')}
        block
        onPress={submit}
      />
    </ScrollView>
  );
};
