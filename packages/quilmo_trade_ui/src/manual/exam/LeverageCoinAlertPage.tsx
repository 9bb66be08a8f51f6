/*
 * Asks the user, in a sheet, to confirm knowing the risks of leveraged tokens before a test, and
 * hands the outcome to the caller as an Observable. The container holds the tick and calls one of
 * two callbacks; the function that opens the sheet turns these into "0" and "1" through `answer`.
 * Nothing here opens the test itself: that is left to whoever subscribes.
 */
import { coloursOf, type Str, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import type { Observable } from 'rxjs';
import { PButton } from '../../kit/buttons/PButton';
import { TouchableOpacity } from '../../kit/buttons/TouchableOpacity';
import { askInCustomSheet } from '../../kit/dialogs/ask';
import { toast } from '../../kit/feedback/toast';
import { openLink } from '../../kit/host/openLink';
import type { SnapPoint } from '../../kit/sheets/ModalSheet';
import { SheetScrollView } from '../../kit/sheets/SheetScrollView';
import { Constants } from '../../kit/text/Constants';
import { PText } from '../../kit/text/PText';
import selected from '../../resource/images/ic_selected.png';
import unselected from '../../resource/images/ic_unselected.png';
import jump from '../../resource/images/icon/ic_share_jump.png';

interface LeverageCoinExamAlertContainerProps {
  /**
   * Passed in by the opener, unlike on the test's own screens, which call `useStr`. It also
   * supplies the tutorial's address, so the link can differ between translations.
   */
  $st: Str;
  onCancel: () => void;
  onStart: () => void;
}

/**
 * The start button's handler checks the tick itself and does not rely on the button's disabled
 * look. A press without the tick shows the `read_tutorial_tip` toast, calls neither callback and
 * so leaves the sheet waiting for an outcome.
 */
export const LeverageCoinExamAlertContainer = ({
  $st,
  onCancel,
  onStart,
}: LeverageCoinExamAlertContainerProps) => {
  const styles = useStyle(createStyles);
  // Starts unticked each time the content is mounted. The tick is not part of the outcome, but "1"
  // can only be emitted while it is set.
  const [isTicked, setTicked] = useState(false);
  return (
    <SheetScrollView contentContainerStyle={styles.content}>
      <PText role="heading" style={styles.title}>
        {$st('answer_to_start_leverage_coin_trade')}
      </PText>
      <PText style={styles.text}>{$st('learn_to_start_leverage_coin_trade_desc')}</PText>
      <TouchableOpacity
        accessibilityRole="link"
        style={styles.row}
        onPress={() => openLink($st('leverage_coin_exam_tutorial_url'))}
      >
        <PText style={styles.link}>{$st('read_leverage_coin_tutorial')}</PText>
        <Image source={jump} style={styles.jump} />
      </TouchableOpacity>
      <TouchableOpacity
        accessibilityRole="checkbox"
        aria-checked={isTicked}
        style={styles.row}
        onPress={() => setTicked(!isTicked)}
      >
        <Image source={isTicked ? selected : unselected} style={styles.box} />
        <PText style={styles.text}>{$st('already_know_leverage_coin_risk')}</PText>
      </TouchableOpacity>
      <View style={styles.buttons}>
        <PButton
          type="cancel"
          text={$st('trade_cancel')}
          style={styles.button}
          onPress={onCancel}
        />
        <PButton
          type="primary"
          fakeDisable={!isTicked}
          text={$st('start_answer')}
          style={styles.button}
          onPress={() => (isTicked ? onStart() : toast($st('read_tutorial_tip')))}
        />
      </View>
    </SheetScrollView>
  );
};

interface LeverageCoinAlertPageOptions {
  $st: Str;
  /**
   * A caller's list replaces the single default of 362 and is not added to it. The content
   * scrolls, so longer translations stay reachable at a fixed height.
   */
  defaultSnapPoints?: SnapPoint[];
}

/**
 * Invites the user to the test in a sheet. Emits "1" when the user starts the test, and "0" when
 * the user cancels or drags the sheet down. The back key closes the sheet without emitting a value.
 */
export const LeverageCoinAlertPageShow = ({
  $st,
  defaultSnapPoints = [362],
}: LeverageCoinAlertPageOptions): Observable<'0' | '1'> =>
  askInCustomSheet<'0' | '1'>(
    (answer) => (
      <LeverageCoinExamAlertContainer
        $st={$st}
        onCancel={() => answer('0')}
        onStart={() => answer('1')}
      />
    ),
    { snapPoints: defaultSnapPoints, whenDraggedAway: '0' },
  );

/**
 * `flexShrink` on `text` makes the long risk statement wrap beside the box, because React Native
 * does not shrink row items by default. `flex: 1` gives both buttons the same width whatever their
 * labels.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    content: { paddingHorizontal: 24, paddingBottom: Constants.bottomOffset, gap: 12 },
    title: {
      fontSize: 18,
      lineHeight: 25,
      fontWeight: Constants.bold,
      textAlign: 'center',
      color: colours.text,
    },
    text: { flexShrink: 1, fontSize: 14, lineHeight: 20, color: colours.textSoft },
    row: { minHeight: 36, flexDirection: 'row', alignItems: 'center' },
    link: { fontSize: 14, color: colours.brand },
    jump: { width: 14, height: 14, marginLeft: 8, tintColor: colours.brand },
    box: { width: 18, height: 18, marginRight: 8 },
    buttons: { marginTop: 8, flexDirection: 'row', gap: 14 },
    button: { flex: 1 },
  });
};
