import { type Str, type ThemeData, useStr, useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import selected from '../../resource/images/ic_selected.png';
import unselected from '../../resource/images/ic_unselected.png';
import { PButton } from '../buttons/PButton';
import { PButtonType } from '../buttons/pButtonLook';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { SheetScrollView } from '../sheets/SheetScrollView';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';

export interface CommonAlertTexts {
  title?: string;
  content?: string;
  cancelTitle?: string;
  /** The text of the confirm button. With `singleButton` it's the text of the only button. */
  confirmTitle?: string;
  /** Shows a single button instead of two. Pressing it calls `onCancel`, not `onConfirm`. */
  singleButton?: boolean;
  /**
   * The text of a checkbox below the question. The answer doesn't contain the tick: only
   * `onCheckStateChanged` reports it.
   */
  checkBoxText?: string;
  onCheckStateChanged?: (isTicked: boolean) => void;
  /** The language and the theme of the question; by default those of the screen. */
  $st?: Str;
  theme?: ThemeData;
}

interface CommonAlertBodyProps extends CommonAlertTexts {
  onCancel: () => void;
  onConfirm: () => void;
  buttonsStyle?: StyleProp<ViewStyle>;
}

interface CheckRowProps extends Pick<CommonAlertTexts, 'onCheckStateChanged'> {
  text: string;
  theme: ThemeData;
}

const CheckRow = ({ text, onCheckStateChanged, theme }: CheckRowProps) => {
  const [isTicked, setTicked] = useState(false);
  const toggle = () => {
    setTicked(!isTicked);
    onCheckStateChanged?.(!isTicked);
  };
  return (
    <TouchableOpacity
      accessibilityRole="checkbox"
      aria-checked={isTicked}
      onPress={toggle}
      hitSlop={14}
      style={styles.checkRow}
    >
      <Image source={isTicked ? selected : unselected} style={styles.box} />
      <PText style={[styles.checkText, { color: theme.colorTextAccent }]}>{text}</PText>
    </TouchableOpacity>
  );
};

/** A question in a sheet: the text in its upper half, the buttons in the lower one. */
export const CommonAlertBody = ({
  title,
  content,
  cancelTitle,
  confirmTitle,
  singleButton = false,
  checkBoxText,
  onCheckStateChanged,
  $st: ownStr,
  theme: ownTheme,
  onCancel,
  onConfirm,
  buttonsStyle,
}: CommonAlertBodyProps) => {
  const screenStr = useStr();
  const screenTheme = useTheme();
  const $st = ownStr ?? screenStr;
  const theme = ownTheme ?? screenTheme;
  const cancelText = $st('grid_dialog_button_no');
  const textColour = { color: theme.colorTextAccent };
  return (
    <View style={styles.body}>
      <SheetScrollView style={styles.question} contentContainerStyle={styles.questionContent}>
        {title ? (
          <PText role="heading" style={[styles.title, textColour]}>
            {title}
          </PText>
        ) : null}
        {content ? <PText style={[styles.text, textColour]}>{content}</PText> : null}
        {checkBoxText ? (
          <CheckRow text={checkBoxText} onCheckStateChanged={onCheckStateChanged} theme={theme} />
        ) : null}
      </SheetScrollView>
      <View style={[styles.buttons, buttonsStyle]}>
        {singleButton ? (
          <PButton
            type={PButtonType.primary}
            text={confirmTitle || cancelText}
            onPress={onCancel}
            textStyle={styles.buttonText}
          />
        ) : (
          <>
            <PButton
              type={PButtonType.cancel}
              text={cancelTitle || cancelText}
              onPress={onCancel}
              style={[
                styles.button,
                {
                  backgroundColor: theme.isLight ? '#F6F6F6' : theme.colorBackground3,
                },
              ]}
              textStyle={[styles.buttonText, { color: theme.colorText6 }]}
            />
            <PButton
              type={PButtonType.primary}
              text={confirmTitle || $st('button_ok')}
              onPress={onConfirm}
              style={[styles.button, { backgroundColor: theme.quilmo }]}
              textStyle={styles.buttonText}
            />
          </>
        )}
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  body: { flex: 1, paddingHorizontal: 24 },
  // The question takes at least the upper half of the sheet. A long question first takes space from
  // the buttons, and scrolls when they can't shrink further.
  question: { flexGrow: 0, minHeight: '50%' },
  questionContent: { flexGrow: 1, justifyContent: 'center' },
  title: {
    fontSize: 20,
    lineHeight: 28,
    fontWeight: Constants.isIos ? '500' : 'bold',
    textAlign: 'center',
  },
  text: { marginTop: 10, fontSize: 15, lineHeight: 24 },
  checkRow: { flexDirection: 'row', alignItems: 'center', marginTop: 20 },
  box: { width: 15, height: 15 },
  checkText: { flexShrink: 1, marginLeft: 5, fontSize: 13 },
  buttons: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 15,
    minHeight: 86,
    paddingBottom: 20,
  },
  button: { flex: 1 },
  buttonText: { fontSize: 15 },
});
