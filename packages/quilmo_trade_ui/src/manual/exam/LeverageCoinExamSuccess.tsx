/*
 * Shows the result page and, after mounting, rewrites the navigator's state so that its "enter"
 * button and the back gesture both lead to the screen before the test.
 */
import { useStr, useStyle } from '@kestrelvane/ui_base';
import { CommonActions, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';
import { Image, View } from 'react-native';
import { PButton } from '../../kit/buttons/PButton';
import { PText } from '../../kit/text/PText';
import passed from '../../resource/images/manual/exam_passed.png';
import { examRoutes } from './examRoutes';
import { createExamStyle } from './examStyle';

/**
 * Tells users that they have passed the test. Removes the test from the history, so that "back"
 * skips it.
 */
export const LeverageCoinExamSuccess = () => {
  const str = useStr();
  const styles = useStyle(createExamStyle);
  const navigation = useNavigation();

  useEffect(() => {
    navigation.dispatch((state) => {
      // The index has to follow the shortened list: [home, exam, success] with index 2 becomes
      // [home, success] with index 1, while the old index would point past the end. The remaining
      // route objects are reused with their keys, so their screens are not mounted anew.
      const routes = state.routes.filter(({ name }) => name !== examRoutes.exam);
      return CommonActions.reset({ ...state, routes, index: routes.length - 1 });
    });
  }, [navigation]);

  return (
    <View style={[styles.page, styles.success]}>
      <Image source={passed} style={styles.passed} />
      <PText role="heading" style={[styles.title, styles.centred]}>
        {str('leverage_coin_test_answer_success')}
      </PText>
      <PText style={[styles.text, styles.centred]}>
        {str('leverage_coin_test_answer_success_desc')}
      </PText>
      <PButton type="primary" text={str('enter')} block onPress={() => navigation.goBack()} />
    </View>
  );
};
