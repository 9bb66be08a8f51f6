/*
 * Draws the heading of a section with an optional history button at its end. The title is shown as
 * given, so callers translate it and append names or counts themselves.
 */
import { coloursOf, Text, type ThemeData, useStr, useStyle } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../../device/Constants';
import clockIcon from '../../images/icon/ic_clock.png';

/**
 * The explicit `undefined` lets a caller pass the result of a condition, even under
 * `exactOptionalPropertyTypes`.
 */
interface TradeTitleProps {
  title: string;
  /** Opens the history of bots or orders. Without this function, no history button is shown. */
  openHistory?: (() => void) | undefined;
}

export const TradeTitle = ({ title, openHistory }: TradeTitleProps) => {
  const str = useStr();
  const styles = useStyle(createStyles);
  // The icon takes its tint from the label's style, so both keep the same colour in each theme.
  return (
    <View style={styles.row}>
      <Text style={styles.title} role="heading">
        {title}
      </Text>
      {openHistory && (
        <Pressable style={styles.button} role="button" onPress={openHistory}>
          <Image source={clockIcon} style={styles.icon} tintColor={styles.buttonText.color} />
          <Text style={styles.buttonText}>{str('trade_bot_grid_history')}</Text>
        </Pressable>
      )}
    </View>
  );
};

/**
 * The title takes the free width and so pushes the button to the far edge. The row's minimum
 * height equals the button's 44, so headings with and without a button are equally tall, while a
 * title that wraps can still make its row grow.
 */
const createStyles = (theme: ThemeData) => {
  const colours = coloursOf(theme);
  return StyleSheet.create({
    row: { minHeight: 44, paddingLeft: 16, flexDirection: 'row', alignItems: 'center' },
    title: { flex: 1, fontSize: 14, fontWeight: Constants.bold, color: colours.text },
    button: { height: 44, paddingHorizontal: 16, flexDirection: 'row', alignItems: 'center' },
    icon: { width: 14, height: 14, marginRight: 4 },
    buttonText: { fontSize: 12, color: colours.textSoft },
  });
};
