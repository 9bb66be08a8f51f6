/*
 * Presents a failed attempt purely from the route params: a card with the numbers of the wrong
 * questions, then each question as a read-only item. Nothing is marked again here, and the button
 * goes back for another attempt.
 */
import { useStr, useStyle } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { ScrollView, View } from 'react-native';
import { PButton } from '../../kit/buttons/PButton';
import { useRouteParams } from '../../kit/host/useRouteParams';
import { PText } from '../../kit/text/PText';
import type { ExamFailedParams } from './examRoutes';
import { createExamStyle } from './examStyle';
import { LeverageCoinExamQItem } from './LeverageCoinExamQItem';

/** Shows which answers were wrong, and the right answer to each question. */
export const LeverageCoinExamFailed = () => {
  const str = useStr();
  const styles = useStyle(createExamStyle);
  const navigation = useNavigation();
  // The defaults keep the `map` calls below from throwing when a param is missing; `answer` is
  // guarded where it is read.
  const { answer, exam = [], wrongIndexs = [] } = useRouteParams<ExamFailedParams>();
  // Indexes count from 0 but the question cards count from 1, so [1, 3] is shown as "2, 4".
  const indexs = wrongIndexs.map((index) => index + 1).join(', ');
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.list}>
      <View style={styles.card}>
        <PText role="heading" style={styles.title}>
          {str('leverage_coin_test_answer_failed')}
        </PText>
        <PText style={styles.text}>
          {str('leverage_coin_test_answer_failed_desc', { indexs })}
        </PText>
      </View>
      {exam.map((item) => (
        <LeverageCoinExamQItem
          key={item.qIndex}
          item={item}
          userSelectIndex={answer?.get(item.qIndex)}
          showCheck
        />
      ))}
      <PButton type="primary" text={str('re_answer')} block onPress={() => navigation.goBack()} />
    </ScrollView>
  );
};
