import { type ThemeData, useTheme } from '@kestrelvane/ui_base';
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { BackHandler, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { shieldTaps } from '../presses/ClosingShield';
import { endPauseForQuestion } from '../presses/repeatPause';
import { TapShield } from '../presses/TapShield';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';
import { type AlertAction, AlertBaseActionsView } from './AlertBaseActionsView';

interface AlertBaseContainerProps {
  /** An element above the title, as wide as the dialog. */
  header?: ReactNode;
  title?: string;
  /** The dialog's name for screen readers, if it has neither a title nor a text as its content. */
  name?: string;
  /**
   * The content below the title: a text is shown as a paragraph, an element is rendered as it is.
   */
  content?: ReactNode;
  /** The theme of the dialog; by default that of the screen. */
  theme?: ThemeData;
  actions?: readonly AlertAction[];
  /** Called by the escape gesture of screen readers, whose users need a way to leave the dialog. */
  onCancel?: () => void;
  /** Lets a tap beside the dialog and the back button call `onCancel`, too. */
  isDismissable?: boolean;
}

/** The frame of every dialog in the middle of the screen. By default only its buttons close it. */
export const AlertBaseContainer = ({
  header,
  title,
  name,
  content,
  theme: ownTheme,
  actions,
  onCancel,
  isDismissable = false,
}: AlertBaseContainerProps) => {
  const screenTheme = useTheme();
  const theme = ownTheme ?? screenTheme;
  const handleBackPress = useEffectEvent(() => {
    if (isDismissable) onCancel?.();
    return true;
  });
  useEffect(() => {
    endPauseForQuestion();
    const backPress = BackHandler.addEventListener('hardwareBackPress', () => handleBackPress());
    return () => {
      backPress.remove();
      shieldTaps();
    };
  }, []);

  const { backdrop, surface, text } = theme.themeShape?.colors ?? {
    backdrop: '#000000CC',
    surface: theme.colorBackground,
    text: theme.colorTextAccent,
  };
  const alignment = Constants.isAndroid ? styles.textAndroid : styles.textIos;
  return (
    <View style={[styles.layer, { backgroundColor: backdrop }]}>
      {isDismissable && (
        <Pressable tabIndex={-1} onPress={onCancel} style={StyleSheet.absoluteFill} />
      )}
      <View
        role="alertdialog"
        accessibilityViewIsModal
        aria-label={title || name || (typeof content === 'string' ? content : undefined)}
        onAccessibilityEscape={onCancel}
        style={[styles.dialog, { backgroundColor: surface }]}
      >
        {header}
        {title ? <PText style={[styles.title, alignment, { color: text }]}>{title}</PText> : null}
        <ScrollView keyboardShouldPersistTaps="handled" style={styles.content}>
          {typeof content === 'string' ? (
            <PText style={[styles.paragraph, alignment, { color: text }]}>{content}</PText>
          ) : (
            content
          )}
        </ScrollView>
        <AlertBaseActionsView actions={actions} theme={theme} />
      </View>
      <TapShield />
    </View>
  );
};

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, justifyContent: 'center', padding: 26 },
  dialog: { maxHeight: '100%', borderRadius: 8, elevation: 24, overflow: 'hidden' },
  title: { marginTop: 20, marginHorizontal: 15, fontSize: 18, fontWeight: Constants.bold },
  textAndroid: { textAlign: 'left' },
  textIos: { textAlign: 'center' },
  // The dialog's content area shrinks and scrolls when the screen is too low for it.
  content: { flexGrow: 0, flexShrink: 1, marginHorizontal: 15, marginVertical: 16 },
  paragraph: { fontSize: 14, lineHeight: 20 },
});
