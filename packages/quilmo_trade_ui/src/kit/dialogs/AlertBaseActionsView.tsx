/*
 * Renders the button row at the bottom of a dialog from a list of actions. Android gets buttons as
 * wide as their text, aligned to the right; iOS gets equally wide buttons with a line above them
 * and another between them. Pressing a button just runs its `callBack`: closing the dialog is up
 * to that callback.
 */
import type { ThemeData } from '@kestrelvane/ui_base';
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { Constants } from '../text/Constants';
import { PText } from '../text/PText';

export interface AlertAction {
  /**
   * Both the button's text and its React key, so two actions of one dialog need different names.
   */
  name: string;
  callBack?: () => void;
  /**
   * Ignored while the button is disabled, when the text takes `theme.colorText`.
   */
  color?: string;
  disable?: boolean;
}

interface AlertBaseActionsViewProps {
  actions?: readonly AlertAction[];
  theme: ThemeData;
}

/** The buttons of a dialog: one or two, in the layout of Android or iOS. */
export const AlertBaseActionsView = ({ actions = [], theme }: AlertBaseActionsViewProps) => {
  // Any other number of actions gives an empty view, so a list of three shows no buttons at all,
  // not the first two.
  if (actions.length === 0 || actions.length > 2) {
    return <View />;
  }
  // The theme's `themeShape` takes precedence where it exists, as it does for the dialog's surface
  // in `AlertBaseContainer`.
  const defaultColour = theme.themeShape?.colors.primary ?? theme.colorAccent;
  return (
    <View
      style={[
        styles.row,
        Constants.isAndroid ? styles.rowAndroid : [styles.rowIos, { borderColor: theme.separator }],
      ]}
    >
      {actions.map(({ name, callBack, color = defaultColour, disable }, index) => (
        <Fragment key={name}>
          {index > 0 && !Constants.isAndroid && (
            <View style={[styles.separator, { backgroundColor: theme.separator }]} />
          )}
          <TouchableOpacity
            decides
            onPress={callBack}
            disabled={disable}
            accessibilityState={{ disabled: disable }}
            style={Constants.isAndroid ? styles.buttonAndroid : styles.buttonIos}
          >
            <PText style={[styles.text, { color: disable ? theme.colorText : color }]}>
              {name}
            </PText>
          </TouchableOpacity>
        </Fragment>
      ))}
    </View>
  );
};

/**
 * On iOS the row's height of 49 is the top border of 1 plus the buttons' 48.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', height: 49 },
  rowAndroid: { justifyContent: 'flex-end', paddingHorizontal: 8 },
  rowIos: { borderTopWidth: 1 },
  separator: { width: 1, height: 48 },
  buttonAndroid: { flexShrink: 1, height: 48, justifyContent: 'center', paddingHorizontal: 12 },
  buttonIos: { flex: 1, height: 48, alignItems: 'center', justifyContent: 'center' },
  text: { fontSize: 14, fontWeight: Constants.bold },
});
