/*
 * Lays out a sheet as a scrolling title and content above a footer that stays in place. The two
 * button texts decide what the footer holds: a close icon, one confirm button, or cancel and
 * confirm side by side. The component keeps no state of its own, and passes each press straight to
 * the caller's handler.
 */
import { type ThemeData, useStyle } from '@kestrelvane/ui_base';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { PButton, type PButtonProps } from '../buttons/PButton';
import { PButtonType } from '../buttons/pButtonLook';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';
import { SheetScrollView } from './SheetScrollView';

interface SheetContentWrapProps {
  title: string;
  /**
   * The content below the title: a text is shown as a paragraph, an element is rendered as it is.
   */
  content?: ReactNode;
  /**
   * Applies only to a content that is a string. An element brings its own style, and this one is
   * ignored.
   */
  contentStyle?: StyleProp<ViewStyle>;
  /** The texts of the two buttons. Without them the sheet has only a close icon. */
  cancelButton?: string;
  confirmButton?: string;
  /**
   * Reachable only if both button texts are set, because no cancel button is drawn otherwise.
   */
  onCancel?: () => void;
  onConfirm?: () => void;
  /**
   * Belongs to the close icon alone, so it is not called while there is a confirm button.
   */
  onClose?: () => void;
  confirmDisabled?: boolean;
  cancelButtonStyle?: StyleProp<ViewStyle>;
  confirmButtonStyle?: StyleProp<ViewStyle>;
  cancelButtonTextStyle?: StyleProp<TextStyle>;
  confirmButtonTextStyle?: StyleProp<TextStyle>;
}

/** The title, content and buttons of a sheet. The button handlers have to close the sheet. */
export const SheetContentWrap = ({
  title,
  content,
  contentStyle,
  cancelButton,
  confirmButton,
  onCancel,
  onConfirm,
  onClose,
  confirmDisabled,
  cancelButtonStyle,
  confirmButtonStyle,
  cancelButtonTextStyle,
  confirmButtonTextStyle,
}: SheetContentWrapProps) => {
  const styles = useStyle(createStyles);
  // Shared by both footers that have a confirm button, so that they differ only in the button's
  // width.
  const confirm: PButtonProps = {
    type: PButtonType.primary,
    text: confirmButton,
    onPress: onConfirm,
    disabled: confirmDisabled,
    textStyle: confirmButtonTextStyle,
  };
  const renderButtons = () => {
    // An empty text counts as none. A cancel text without a confirm text is not shown either: the
    // footer then has the close icon.
    if (!confirmButton) {
      return <PButton type={PButtonType.close} onPress={onClose} />;
    }
    if (!cancelButton) {
      return <PButton {...confirm} style={[styles.singleButton, confirmButtonStyle]} />;
    }
    return (
      <>
        <PButton
          type={PButtonType.default}
          text={cancelButton}
          onPress={onCancel}
          style={[styles.halfButton, cancelButtonStyle]}
          textStyle={cancelButtonTextStyle}
        />
        <PButton {...confirm} style={[styles.halfButton, confirmButtonStyle]} />
      </>
    );
  };
  return (
    <View style={styles.page}>
      <SheetScrollView style={styles.scroll} contentContainerStyle={styles.scrolled}>
        <PText role="heading" style={styles.title}>
          {title}
        </PText>
        {typeof content === 'string' ? (
          <View style={[styles.textBox, contentStyle]}>
            <PText style={styles.text}>{content}</PText>
          </View>
        ) : (
          content
        )}
      </SheetScrollView>
      <View style={styles.footer}>{renderButtons()}</View>
    </View>
  );
};

/**
 * The footer is positioned absolutely and takes no room in the page, so the scroll view's bottom
 * margin has to keep its place free. With a `safeBottom` of 34 the scroll view ends 124 above the
 * page's lower edge and the footer starts at 54, which leaves 70 for the buttons. Change both
 * offsets together, or buttons that are higher than this cover the content.
 */
const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    page: { flex: 1, paddingHorizontal: 28, backgroundColor: theme.c_FFFFFF_17191C },
    scroll: { marginTop: 21, marginBottom: Constants.safeBottom + 90 },
    scrolled: { paddingBottom: 40 },
    title: {
      fontSize: 20,
      fontWeight: Constants.bold,
      textAlign: 'center',
      color: theme.colorTextAccent,
    },
    textBox: { marginTop: 18 },
    text: { fontSize: 14, lineHeight: 19, color: theme.colorTextAccent },
    footer: {
      position: 'absolute',
      left: 28,
      right: 28,
      bottom: Constants.safeBottom + 20,
      flexDirection: 'row',
      justifyContent: 'center',
      gap: 20,
      backgroundColor: theme.c_FFFFFF_17191C,
    },
    halfButton: { flex: 1 },
    singleButton: { width: Constants.screenWidth * 0.4 },
  });
