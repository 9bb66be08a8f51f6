/*
 * Lays out the inside of a sheet: title, text and `contentView` in a body that takes the free
 * height, and a row of buttons below it. Both buttons get their press handler from `closeThen`,
 * which decides whether the open sheets close first. Colours and spacing come from `createStyles`,
 * which is run against the current theme.
 */
import { PButton, useCloseSheets } from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStyle } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';

interface BottomSheetViewProps {
  /**
   * An empty string counts as no title, and the same holds for `content` and both button texts.
   */
  title?: string;
  content?: string;
  contentTextAlignCenter?: boolean;
  /**
   * Any value but undefined, null included, adds a gap of 10 under the text.
   */
  contentView?: ReactNode;
  /**
   * A button exists only if its text is set: `onCancel` without this text can't be called. With
   * both texts the buttons move to the two edges, and a single button stays centred.
   */
  cancelButtonText?: string;
  onCancel?: () => void;
  okButtonText?: string;
  onOk?: () => void;
  /**
   * If true, a button closes the open sheets before its handler runs, so that the handler can open
   * the next one.
   */
  autoDismiss?: boolean;
}

/**
 * The standard content of the app's sheet: a title, a text, `contentView`, and one or two buttons.
 */
export const BottomSheetView = ({
  title,
  content,
  contentTextAlignCenter = false,
  contentView,
  cancelButtonText,
  onCancel,
  okButtonText,
  onOk,
  autoDismiss = true,
}: BottomSheetViewProps) => {
  const styles = useStyle(createStyles);
  const closeSheets = useCloseSheets();

  // Called while rendering, it returns the function that runs on the press. A button without a
  // handler still closes the sheets, unless `autoDismiss` is false.
  const closeThen = (handler: (() => void) | undefined) => () => {
    if (autoDismiss) closeSheets();
    handler?.();
  };

  return (
    <View style={styles.sheet}>
      <View style={styles.body}>
        {title ? (
          <Text style={styles.title} role="heading">
            {title}
          </Text>
        ) : null}
        {content ? (
          <Text
            style={[
              styles.text,
              contentTextAlignCenter && styles.centred,
              contentView !== undefined && styles.aboveView,
            ]}
          >
            {content}
          </Text>
        ) : null}
        {contentView}
      </View>
      <View style={[styles.buttons, cancelButtonText && okButtonText ? styles.spread : null]}>
        {cancelButtonText ? (
          <PButton
            text={cancelButtonText}
            style={styles.cancelButton}
            textStyle={styles.cancelText}
            onPress={closeThen(onCancel)}
          />
        ) : null}
        {okButtonText ? (
          <PButton
            text={okButtonText}
            style={styles.okButton}
            textStyle={styles.okText}
            onPress={closeThen(onOk)}
          />
        ) : null}
      </View>
    </View>
  );
};

/**
 * Stays outside the component, so `useStyle` gets the same function on every render.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    sheet: {
      flex: 1,
      backgroundColor: colours.surface,
      paddingTop: 16,
      // The side padding is small enough for two buttons to fit on a narrow phone.
      paddingHorizontal: 16,
      paddingBottom: Constants.bottomOffset,
    },
    body: { flex: 1 },
    title: {
      fontSize: 28,
      lineHeight: 39,
      fontWeight: Constants.bold_600,
      color: colours.text,
      textAlign: 'center',
      marginBottom: 10,
    },
    text: { fontSize: 16, lineHeight: 22, color: colours.text },
    centred: { textAlign: 'center' },
    aboveView: { marginBottom: 10 },
    buttons: { flexDirection: 'row', justifyContent: 'center' },
    spread: { justifyContent: 'space-between' },
    cancelButton: { backgroundColor: theme.c_F8F9FB_26282C },
    cancelText: { color: colours.brand },
    okButton: { backgroundColor: colours.brand },
    okText: { color: '#FFFFFF' },
  });
};
