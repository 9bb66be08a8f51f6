/*
 * Renders one button for each way the trade UI library can put a question or a notice to the user.
 * A press runs the library's dialog function and hands what it returns, with a short label, to
 * `ask` from `useAnswers`. The `answers` of that same hook go to the `Answers` element at the top,
 * so the hook is the one link between the buttons and that element. No dialog keeps state in this
 * component, and the texts come from translation keys except for a few literals.
 */
import {
  askForText,
  askFromList,
  askInOwnSheet,
  ask as askUser,
  commonAlertShowObserve,
  PButton,
  QuilmoBasicAlertShow,
  SecondEnterAlert,
  SingleAlert,
  SingleInputAlert,
} from '@kestrelvane/quilmo_trade_ui';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { Answers, useAnswers } from '../Answers';
import { Specimen, Specimens } from '../Specimens';

/**
 * Each dialog function is called inside an `onPress` arrow, so the dialog opens on a press.
 * Calling one directly in the JSX would open it during render, and again on each later render. The
 * label given as the first argument to `ask` differs from button to button, which lets a reader
 * tell which dialog an answer belongs to.
 */
export const DialogParts = () => {
  const theme = useTheme();
  // Two styles of text lookup meet below. `ask`, `askForText` and `askInOwnSheet` take a function
  // that receives its own `str`, while the others take strings already looked up with this `$st`.
  // The second kind is looked up when the button is pressed, with the `$st` of the latest render.
  const $st = useStr();
  // This local `ask` is why the library function of the same name is imported as `askUser`.
  // Without the alias the local one would shadow it, and the first button would call the wrong
  // function.
  const { answers, ask } = useAnswers();
  // Common fields for the last two specimens. `QuilmoBasicAlertShow` takes positional arguments
  // and uses just the title from here, while the `commonAlertShowObserve` calls spread the whole
  // object first and then add their own fields, so a field written after the spread wins over one
  // from here.
  const alert = { theme, $st, title: $st('cancel_order_title') };
  // In the list dialog the keys '1', '2' and '3' become the names '1x', '2x' and '3x';
  // `defaultKey` has to match a key, so it is '2' and not '2x'. The long alert repeats its
  // paragraph nine times, a blank line after each, and puts 'The end.' last, so seeing those words
  // means the whole text can be reached.
  return (
    <Specimens>
      <Answers answers={answers} />
      <Specimen name="ask">
        <PButton
          text="Yes or no"
          onPress={() =>
            ask(
              'agreed',
              askUser((str) => ({
                title: str('cancel_order_title'),
                content: str('cancel_order_desc'),
              })),
            )
          }
        />
        <PButton
          text="One of a list"
          style={styles.next}
          onPress={() =>
            ask(
              'chosen',
              askFromList({
                title: $st('trade_choose_leverage'),
                content: $st('sr_rebalance_mode_desc'),
                items: ['1', '2', '3'].map((key) => ({ key, name: `${key}x` })),
                defaultKey: '2',
              }),
            )
          }
        />
        <PButton
          text="A text"
          style={styles.next}
          onPress={() =>
            ask(
              'written',
              askForText((str) => ({
                title: str('trade_input_note_please'),
                cancelName: str('trade_skip'),
                okName: str('trade_submit'),
              })),
            )
          }
        />
        <PButton
          text="In a sheet of its own"
          style={styles.next}
          onPress={() =>
            ask(
              'agreed below',
              askInOwnSheet((str) => ({
                title: str('cancel_order_title'),
                content: str('cancel_order_desc'),
              })),
            )
          }
        />
      </Specimen>
      <Specimen name="SingleAlert">
        <PButton
          text="Explain"
          onPress={() =>
            ask(
              'explained',
              SingleAlert({
                theme,
                title: $st('sr_rebalance_mode_desc_title'),
                content: $st('sr_rebalance_mode_desc'),
                enterText: $st('trade_enter'),
              }),
            )
          }
        />
      </Specimen>
      <Specimen name="SingleAlert with a long text">
        <PButton
          text="Explain at length"
          onPress={() =>
            ask(
              'read',
              SingleAlert({
                theme,
                title: $st('title_notice'),
                content: `${$st('sr_rebalance_mode_desc')}\n\n`.repeat(9).concat('The end.'),
                enterText: $st('trade_enter'),
              }),
            )
          }
        />
      </Specimen>
      <Specimen name="SingleInputAlert">
        <PButton
          text="Ask for a text"
          onPress={() =>
            ask(
              'text',
              SingleInputAlert({
                theme,
                title: 'Why this bot?',
                cancelName: $st('button_cancel'),
                okName: $st('button_confirm'),
              }),
            )
          }
        />
      </Specimen>
      <Specimen name="SecondEnterAlert">
        <PButton
          text="Warn"
          onPress={() =>
            ask(
              'warned',
              SecondEnterAlert({
                theme,
                title: $st('title_notice'),
                content: $st('trade_notice_of_first_open_future_grid'),
                secondEnterText: $st('trade_had_known_the_danger'),
                leftText: $st('button_cancel'),
                rightText: $st('button_confirm'),
              }),
            )
          }
        />
      </Specimen>
      <Specimen name="QuilmoBasicAlert">
        <PButton
          text="Ask"
          onPress={() =>
            ask('asked', QuilmoBasicAlertShow(alert.title, $st('cancel_order_desc'), theme, $st))
          }
        />
      </Specimen>
      <Specimen name="commonAlertShow">
        <PButton
          text="Ask in a sheet"
          onPress={() =>
            ask('sheet', commonAlertShowObserve({ ...alert, content: $st('cancel_order_desc') }))
          }
        />
        <PButton
          text="Long, with a box"
          style={styles.next}
          onPress={() =>
            ask(
              'long',
              commonAlertShowObserve({
                ...alert,
                content: $st('trade_notice_of_first_open_future_grid'),
                checkBoxText: $st('trade_had_known_the_danger'),
                singleButton: true,
                confirmTitle: $st('button_ok'),
                defaultSnapPoints: ['40%'],
              }),
            )
          }
        />
      </Specimen>
    </Specimens>
  );
};

const styles = StyleSheet.create({ next: { marginTop: 10 } });
