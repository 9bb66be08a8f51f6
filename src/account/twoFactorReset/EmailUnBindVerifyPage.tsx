/*
 * Shows a field for the e-mailed code and three questions, and passes both to the verify callback
 * that step 1 put into the route params. Changed answers are copied back to step 1 through
 * saveAnswers, so they outlive this page. The page ends in one of two ways: submit closes it and
 * calls verify, or the user leaves and the beforeRemove listener calls cancel. The isSubmitted ref
 * tells the two apart.
 */
import { VerifyCodeAction } from '@kestrelvane/asset_lib';
import {
  DecidingPressable,
  FormScrollView,
  LabelInput2,
  PButton,
  PButtonType,
  toast,
  useRouteParams,
} from '@kestrelvane/quilmo_trade_ui';
import {
  coloursOf,
  Text,
  type ThemeData,
  useColours,
  useStr,
  useStyle,
} from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import { isVerifyCode } from '../accountRules';
import { useCodeSending } from '../codeEntry/useCodeSending';
import { OutlinedInput } from './OutlinedInput';
import { noAnswers, type ReviewParams, reviewText } from './reviewAnswers';
import { StepMarker } from './StepMarker';

/**
 * The key names a field of ReviewAnswers, and the id is the text key of the question. The input's
 * label uses the same id with a suffix, such as ga_email_unbind_question_1_placeholder. A further
 * question also needs a field in ReviewAnswers and an entry in reviewText, or its answer would not
 * be sent.
 */
const questions = [
  { key: 'registrationtime', id: 'ga_email_unbind_question_1' },
  { key: 'nickname', id: 'ga_email_unbind_question_2' },
  { key: 'exchange', id: 'ga_email_unbind_question_exchange' },
] as const;

const MAX_ANSWER_LENGTH = 30;

/**
 * Step 2 of the request to remove a lost authenticator: the code from the e-mail, and questions
 * that only the account's owner can answer.
 */
export const EmailUnBindVerifyPage = () => {
  const str = useStr();
  const { page } = useColours();
  const styles = useStyle(createStyles);
  const navigation = useNavigation();
  const {
    action = VerifyCodeAction.reset_otp,
    tokenData,
    verify,
    account = '',
    cancel,
    answers: lastAnswers = noAnswers,
    saveAnswers,
  } = useRouteParams<ReviewParams>();
  const [code, setCode] = useState('');
  // The params give only the starting values. From then on this state holds the answers, and the
  // effect below copies them out.
  const [answers, setAnswers] = useState(lastAnswers);
  const { isSending, secondsLeft, send } = useCodeSending(action, tokenData, () => {});
  // A ref and not state, because goBack can trigger the listener before the next render, when the
  // listener would still see the old state value.
  const isSubmitted = useRef(false);

  useEffect(() => saveAnswers?.(answers), [answers, saveAnswers]);

  // Cancels the request when the user leaves this page without submitting it: step 1 would
  // otherwise wait for the answers forever.
  useEffect(
    () =>
      navigation.addListener('beforeRemove', () => {
        if (!isSubmitted.current) cancel?.();
      }),
    [navigation, cancel],
  );

  const submit = () => {
    // Ignores a second tap during the closing animation, which would close the page below, too, and
    // cancel the request.
    if (isSubmitted.current) return;
    Keyboard.dismiss();
    // A malformed code leaves isSubmitted false, so the page stays open and the user can correct
    // the code.
    if (!isVerifyCode(code)) return toast(str('invalid_verification_code_toast'));
    // Must be set before goBack: the beforeRemove event would otherwise cancel the very session
    // that verify is about to continue.
    isSubmitted.current = true;
    navigation.goBack();
    // The button requires at least one answer, and questions left blank are sent as empty strings.
    // If only the nickname "kite" was entered, the text holds four entries: the account, an empty
    // registrationtime, "kite" and an empty exchange.
    verify?.({ email_code: code, questions: reviewText(account, answers) });
  };

  // With 42 seconds left and nothing being sent, the tag shows the countdown at 42; at 0 it offers
  // to send a code. While a code is being sent, it keeps the send text even if seconds remain.
  const isWaiting = secondsLeft > 0 && !isSending;
  return (
    <FormScrollView contentContainerStyle={styles.page}>
      <StepMarker step={2} />
      <Text style={styles.title}>{str('verify_code_email_tips')}</Text>
      <LabelInput2
        autoFocus
        label={str('verify_code_email_tips')}
        labelBG={page}
        value={code}
        onTextChanged={setCode}
        renderSuffixView={() => (
          <DecidingPressable
            style={styles.tag}
            role="button"
            hitSlop={7}
            onPress={() => {
              // The tag is not disabled during sending or the countdown, so taps in that time are
              // dropped here.
              if (!isSending && !secondsLeft) send('email');
            }}
          >
            <Text style={styles.tagText}>
              {isWaiting
                ? str('account_verify_resend_time', { seconds: secondsLeft })
                : str('account_verify_code_send')}
            </Text>
          </DecidingPressable>
        )}
      />
      <Text style={[styles.title, styles.second]}>{str('ga_email_unbind_second_Title')}</Text>
      {questions.map(({ key, id }) => (
        <View key={key} style={styles.question}>
          <Text style={styles.text}>{str(id)} </Text>
          <OutlinedInput
            label={str(`${id}_placeholder`)}
            value={answers[key]}
            onTextChanged={(answer) => setAnswers((all) => ({ ...all, [key]: answer }))}
            inputProps={{ maxLength: MAX_ANSWER_LENGTH }}
          />
        </View>
      ))}
      <Text style={styles.hint}>{str('ga_email_unbind_message_Tip')}</Text>
      <PButton
        type={PButtonType.primary}
        text={str('withdraw_submit')}
        style={styles.button}
        disabled={!code || !Object.values(answers).some(Boolean)}
        onPress={submit}
      />
    </FormScrollView>
  );
};

const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    page: { paddingTop: 16, paddingHorizontal: 24, paddingBottom: Constants.bottomOffset },
    title: {
      marginBottom: 16,
      fontSize: 16,
      lineHeight: 22,
      fontWeight: Constants.bold_600,
      color: colours.text,
    },
    tag: {
      height: 30,
      justifyContent: 'center',
      marginRight: 8,
      paddingHorizontal: 8,
      borderRadius: 9,
      backgroundColor: colours.field,
    },
    tagText: { fontSize: 12, fontWeight: Constants.bold, color: colours.text },
    second: { marginTop: 32, marginBottom: 4 },
    question: { marginTop: 16, gap: 12 },
    text: { fontSize: 14, lineHeight: 20, color: colours.text },
    hint: { marginTop: 20, fontSize: 13, lineHeight: 19, color: colours.textSoft },
    button: { alignSelf: 'center', width: 240, marginTop: 24 },
  });
};

export default EmailUnBindVerifyPage;
