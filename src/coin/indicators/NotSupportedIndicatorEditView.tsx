/*
 * Shows a title and a text in a bottom sheet, with a button that closes it. The button sits
 * outside the scroll view, so it stays in view however long the text is. The view keeps no state
 * and reports nothing to its caller.
 */
import {
  PButton,
  SheetScrollView,
  StackBottomSheetType,
  useAppSheet,
} from '@kestrelvane/quilmo_trade_ui';
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';

/**
 * Both texts are shown as they come, so the caller has to translate them. Only the button's text
 * is looked up here.
 */
interface NotSupportedIndicatorEditViewProps {
  title: string;
  content: string;
}

export const NotSupportedIndicatorEditView = ({
  title,
  content,
}: NotSupportedIndicatorEditViewProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  const sheet = useAppSheet();
  // The button dismisses the `custom` sheet, so this view must be presented under that same type.
  return (
    <View style={styles.sheet}>
      <SheetScrollView contentContainerStyle={styles.body}>
        <Text style={styles.title} role="heading">
          {title}
        </Text>
        <Text style={styles.text}>{content}</Text>
      </SheetScrollView>
      <View style={styles.bar}>
        <PButton
          text={str('got_it_title')}
          onPress={() => sheet.dismiss(StackBottomSheetType.custom)}
          style={styles.button}
          textStyle={styles.buttonText}
        />
      </View>
    </View>
  );
};

/**
 * The bottom offset belongs to `bar`, not to `body`, because the bar is the lowest element.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    sheet: { flex: 1, backgroundColor: colours.surface },
    body: { paddingTop: 12, paddingHorizontal: 24 },
    title: {
      fontSize: 20,
      lineHeight: 28,
      textAlign: 'center',
      fontWeight: Constants.bold,
      color: colours.text,
    },
    text: {
      marginTop: 32,
      fontSize: 16,
      lineHeight: 22,
      textAlign: 'center',
      color: colours.textSoft,
    },
    bar: { alignItems: 'center', paddingTop: 12, paddingBottom: Constants.bottomOffset },
    button: { width: 200, backgroundColor: colours.brandTint },
    buttonText: { color: colours.brand },
  });
};
