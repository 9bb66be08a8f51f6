/*
 * Shows a dialog that lists the parameters of a new grid under a header picturing its trend, with
 * buttons chosen by the caller. The exported function opens the dialog and returns an observable;
 * the components keep no state and only report a key through `onAnswer`. That key travels
 * unchanged from the pressed button to the subscriber. Dismissing the dialog also gives an answer,
 * the key 'cancel'.
 */
import { GRID_TREND } from '@kestrelvane/trade_lib';
import { coloursOf, type Str, type ThemeData } from '@kestrelvane/ui_base';
import {
  ImageBackground,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import type { Observable } from 'rxjs';
import { TouchableOpacity } from '../../../kit/buttons/TouchableOpacity';
import { AlertBaseContainer } from '../../../kit/dialogs/AlertBaseContainer';
import { askInDialog } from '../../../kit/dialogs/ask';
import { Constants } from '../../../kit/text/Constants';
import { PText } from '../../../kit/text/PText';
import bearishGreen from '../../../resource/images/grid_bearish_green.png';
import bearishRed from '../../../resource/images/grid_bearish_red.png';
import bullishGreen from '../../../resource/images/grid_bullish_green.png';
import bullishRed from '../../../resource/images/grid_bullish_red.png';
import type { ConfirmItem } from './GridProConfirm';

interface ConfirmButton {
  /** `GridCheckParamsAlertShow` emits this text when the user presses the button. */
  key: string;
  /**
   * The label on the button. It has no part in the answer, so it can be translated freely.
   */
  title: string;
  /**
   * The base style sets no background, while the label is white by default, so the caller gives
   * the fill colour here.
   */
  viewStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

interface GridCheckParamsProps {
  $st: Str;
  theme: ThemeData;
  trend: GRID_TREND;
  /**
   * Titles serve as React keys and must differ within one dialog; the same goes for the keys of
   * the buttons.
   */
  items: readonly ConfirmItem[];
  buttons: readonly ConfirmButton[];
  /**
   * Receives the key of a button, or 'cancel' when the dialog is dismissed. A button with the key
   * 'cancel' can't be told apart from a dismissal.
   */
  onAnswer: (key: string) => void;
}

const TrendHeader = ({
  $st,
  theme,
  trend,
}: Pick<GridCheckParamsProps, '$st' | 'theme' | 'trend'>) => {
  // Any trend other than long gets the bearish picture and text.
  const isLong = trend === GRID_TREND.long;
  // A reversed theme swaps the colours, not the direction: rising is red and falling is green. A
  // short grid then gets `bearishGreen`, otherwise `bearishRed`.
  const [rise, fall] = theme.reversed ? [bullishRed, bearishGreen] : [bullishGreen, bearishRed];
  return (
    <ImageBackground source={isLong ? rise : fall} style={styles.header}>
      <PText style={styles.headerText}>{$st('creating_confirmation')}</PText>
      <PText style={styles.trend}>
        {$st(isLong ? 'fluctuant_and_then_bullish' : 'fluctuant_and_then_bearish')}
      </PText>
    </ImageBackground>
  );
};

/**
 * What remains in `headerProps` is exactly what `TrendHeader` needs, so it is passed on whole.
 */
const GridCheckParams = ({ items, buttons, onAnswer, ...headerProps }: GridCheckParamsProps) => {
  const { theme, $st } = headerProps;
  const { text, textFaint } = coloursOf(theme);
  return (
    <AlertBaseContainer
      theme={theme}
      name={$st('creating_confirmation')}
      header={<TrendHeader {...headerProps} />}
      onCancel={() => onAnswer('cancel')}
      content={
        <View>
          {items.map(({ title, value }) => (
            <View key={title} style={styles.row}>
              <PText style={[styles.text, { color: textFaint }]}>{title}</PText>
              <PText style={[styles.text, styles.value, { color: text }]}>{value}</PText>
            </View>
          ))}
          <View style={styles.buttons}>
            {buttons.map(({ key, title, viewStyle, textStyle }) => (
              <TouchableOpacity
                key={key}
                onPress={() => onAnswer(key)}
                style={[styles.button, viewStyle]}
              >
                <PText style={[styles.buttonText, textStyle]}>{title}</PText>
              </TouchableOpacity>
            ))}
          </View>
        </View>
      }
    />
  );
};

/**
 * Asks the user to confirm the parameters of a new grid, and shows whether the grid is long or
 * short. Emits the `key` of the pressed button.
 */
export const GridCheckParamsAlertShow = (
  theme: ThemeData,
  trend: GRID_TREND,
  items: readonly ConfirmItem[],
  buttons: readonly ConfirmButton[],
  $st: Str,
): Observable<string> =>
  askInDialog((answer) => (
    <GridCheckParams
      theme={theme}
      trend={trend}
      items={items}
      buttons={buttons}
      $st={$st}
      onAnswer={answer}
    />
  ));

/**
 * A value takes at most 60% of its row and wraps beyond that, which leaves room for the title. The
 * header texts are white in all themes because they lie on a picture.
 */
const styles = StyleSheet.create({
  header: { width: '100%', height: 90, justifyContent: 'center', paddingHorizontal: 20 },
  headerText: { fontSize: 14, color: '#FFFFFF' },
  trend: {
    alignSelf: 'flex-start',
    marginTop: 4,
    fontSize: 20,
    fontWeight: Constants.bold,
    color: '#FFFFFF',
    transform: [{ skewX: '-15deg' }],
  },
  row: { flexDirection: 'row', justifyContent: 'space-between', paddingVertical: 6, gap: 12 },
  text: { fontSize: 13 },
  value: { maxWidth: '60%', textAlign: 'right' },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: 20, marginTop: 16 },
  button: {
    minWidth: 76,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 5,
  },
  buttonText: { fontSize: 14, color: '#FFFFFF' },
});
