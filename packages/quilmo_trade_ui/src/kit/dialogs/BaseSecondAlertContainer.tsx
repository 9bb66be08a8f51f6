/*
 * Builds a dialog with a warning, a checkbox and two buttons on top of `AlertBaseContainer`. The
 * tick lives in local state, starts empty and decides, together with `ignoreCheck`, whether the
 * confirm button is enabled. Confirming hands the tick to `okAction` first and then starts
 * `checkEffect`. Neither button closes the dialog by itself, so the callbacks have to remove it.
 */
import type { ThemeData } from '@kestrelvane/ui_base';
import { type ReactNode, useState } from 'react';
import { Image, type ImageSourcePropType, Pressable, StyleSheet, View } from 'react-native';
import type { Observable } from 'rxjs';
import check from '../../resource/images/check.png';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';
import { AlertBaseContainer } from './AlertBaseContainer';

interface BaseSecondAlertContainerProps {
  title: string;
  titleIcon?: ImageSourcePropType;
  content?: ReactNode;
  theme: ThemeData;
  /**
   * Its callback also serves the escape gesture of screen readers. The back button doesn't reach
   * it, because the dialog isn't made dismissable.
   */
  cancelAction: { name: string; callBack: () => void };
  /**
   * `isTicked` can be false here, but only with `ignoreCheck`; otherwise the button stays disabled
   * until the box is ticked.
   */
  okAction: { name: string; callBack: (isTicked: boolean) => void };
  /** The statement that the user has to tick before the confirm button works. */
  secondEnterText: string;
  /** Enables the confirm button without the tick. */
  ignoreCheck?: boolean;
  /** Runs after the user has confirmed, for instance to save the tick. */
  checkEffect?: (isTicked: boolean) => Observable<unknown>;
}

/** A warning that the user has to tick and then confirm. */
export const BaseSecondAlertContainer = ({
  title,
  titleIcon,
  content,
  theme,
  cancelAction,
  okAction,
  secondEnterText,
  ignoreCheck = false,
  checkEffect,
}: BaseSecondAlertContainerProps) => {
  const [isTicked, setTicked] = useState(false);
  // With `ignoreCheck` the checkbox is still shown and its state still reported; it just no longer
  // blocks the button.
  const mayConfirm = ignoreCheck || isTicked;

  // The observable that `checkEffect` returns needs the `subscribe` to start if it's cold. The
  // subscription isn't kept, so removing the dialog doesn't cancel the work.
  const confirm = () => {
    okAction.callBack(isTicked);
    // Ignores a failure of `checkEffect`, such as a tick that can't be saved: the user has already
    // confirmed.
    checkEffect?.(isTicked).subscribe({ error: () => {} });
  };

  // Draws the title itself, in order to put the icon beside it.
  const body = (
    <View>
      <View style={[styles.row, !Constants.isAndroid && styles.centred]}>
        {titleIcon && <Image source={titleIcon} style={styles.titleIcon} />}
        <PText role="heading" style={[styles.title, { color: theme.colorTextAccent }]}>
          {title}
        </PText>
      </View>
      <View style={styles.content}>
        {typeof content === 'string' ? (
          <PText style={[styles.text, { color: theme.colorTextAccent }]}>{content}</PText>
        ) : (
          content
        )}
      </View>
      <Pressable
        role="checkbox"
        aria-checked={isTicked}
        onPress={() => setTicked(!isTicked)}
        hitSlop={12}
        style={[styles.row, styles.acknowledgement]}
      >
        <View style={[styles.box, { borderColor: theme.colorAccent }]}>
          {isTicked && (
            <Image source={check} style={[styles.tick, { tintColor: theme.colorAccent }]} />
          )}
        </View>
        <PText style={[styles.acknowledgementText, { color: theme.colorAccent }]}>
          {secondEnterText}
        </PText>
      </Pressable>
    </View>
  );

  // The title is passed as `name`, which is read out but not drawn; as `title` it would appear a
  // second time above the body. The two actions need different names, since `AlertBaseActionsView`
  // uses them as keys.
  return (
    <AlertBaseContainer
      theme={theme}
      name={title}
      content={body}
      actions={[
        { ...cancelAction, color: theme.colorTextAccent },
        {
          name: okAction.name,
          callBack: confirm,
          color: theme.colorAccent,
          disable: !mayConfirm,
        },
      ]}
      onCancel={cancelAction.callBack}
    />
  );
};

/**
 * The box is 15 wide with a border of 1, which leaves 13 inside for the tick of 10 by 7.5.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  centred: { justifyContent: 'center' },
  titleIcon: { width: 18, height: 18, marginRight: 8 },
  title: { flexShrink: 1, fontSize: 14, fontWeight: Constants.bold },
  content: { marginTop: 13, marginBottom: 5 },
  text: { fontSize: 12, lineHeight: 18 },
  acknowledgement: { marginTop: 10 },
  box: {
    width: 15,
    height: 15,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 3,
  },
  tick: { width: 10, height: 7.5 },
  acknowledgementText: { flexShrink: 1, marginLeft: 8, fontSize: 12 },
});
