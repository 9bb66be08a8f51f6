/*
 * Draws one question as a card with a radio row per answer, both for answering and for looking
 * back at a failed attempt. It keeps no choice of its own: presses are only reported, and the
 * parent decides whether one selects or withdraws an answer.
 */
import { useStyle } from '@kestrelvane/ui_base';
import { Image, Pressable, View } from 'react-native';
import { PText } from '../../kit/text/PText';
import right from '../../resource/images/manual/exam_right.png';
import wrong from '../../resource/images/manual/exam_wrong.png';
import { createExamStyle } from './examStyle';
import type { LeverageCoinExamItem } from './LeverageCoinExamModel';

interface LeverageCoinExamQItemProps {
  item: LeverageCoinExamItem;
  /**
   * Undefined for an unanswered question, which matches no row.
   */
  userSelectIndex: number | undefined;
  onPress?: (aIndex: number) => void;
  /** Marks the right answer and a wrong choice, and disables all answers. */
  showCheck?: boolean;
}

export const LeverageCoinExamQItem = ({
  item: { qIndex, qString, answers, trueAnswerIndex },
  userSelectIndex,
  onPress,
  showCheck = false,
}: LeverageCoinExamQItemProps) => {
  const styles = useStyle(createExamStyle);
  // The right answer is tested first, so it gets its mark whether chosen or not, and the wrong
  // mark is left for a wrong choice. With `showCheck`, right answer 1 and choice 2, row 0 gets an
  // empty ring, row 1 `right` and row 2 `wrong`.
  const markOf = (aIndex: number) => {
    const isChosen = aIndex === userSelectIndex;
    if (showCheck && aIndex === trueAnswerIndex) {
      return <Image source={right} style={styles.mark} />;
    }
    if (showCheck && isChosen) return <Image source={wrong} style={styles.mark} />;
    return <View style={[styles.mark, styles.ring, isChosen && styles.filledRing]} />;
  };
  return (
    <View style={styles.card}>
      <PText style={styles.question}>{`${qIndex + 1}. ${qString}`}</PText>
      {answers.map(({ aIndex, aString }) => (
        <Pressable
          key={aIndex}
          role="radio"
          aria-checked={aIndex === userSelectIndex}
          disabled={showCheck}
          style={styles.answer}
          onPress={() => onPress?.(aIndex)}
        >
          {markOf(aIndex)}
          <PText style={styles.text}>{aString}</PText>
        </Pressable>
      ))}
    </View>
  );
};
