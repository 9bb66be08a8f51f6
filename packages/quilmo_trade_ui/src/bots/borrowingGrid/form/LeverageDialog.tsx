/*
 * Asks for a leverage in a dialog with one radio row for each rate. A press on a row answers at
 * once with its rate, without a separate confirmation. The close button and onCancel both answer
 * undefined, so a caller must tell that apart from a choice before it stores the value.
 */
import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import type { Observable } from 'rxjs';
import { AlertBaseContainer } from '../../../kit/dialogs/AlertBaseContainer';
import { askInDialog } from '../../../kit/dialogs/ask';
import { PText } from '../../../kit/text/PText';
import check from '../../../resource/images/check.png';

interface LeverageDialogOptions {
  themeData: ThemeData;
  title: string;
  /**
   * Each rate is also the React key of its row, so the list must not contain duplicates. The rows
   * keep the order of the list.
   */
  lerverageRates: readonly number[];
  /**
   * Compared strictly with each rate: a value that isn't in the list leaves all rows unmarked.
   */
  leverage: number;
  cancelText: string;
}

interface LeverageSettingItemProps {
  theme: ThemeData;
  rate: number;
  isChosen: boolean;
  onPress: () => void;
}

/**
 * Keeps no state of its own. The check mark follows isChosen, which stands for the leverage passed
 * to the dialog, not for the last press.
 */
const LeverageSettingItem = ({ theme, rate, isChosen, onPress }: LeverageSettingItemProps) => {
  const { text, brand, line } = coloursOf(theme);
  return (
    <Pressable
      role="radio"
      aria-checked={isChosen}
      onPress={onPress}
      style={[styles.row, { borderColor: line }]}
    >
      <PText style={[styles.text, { color: text }]}>{`${rate}x`}</PText>
      {isChosen && <Image source={check} style={[styles.check, { tintColor: brand }]} />}
    </Pressable>
  );
};

/**
 * Offers the leverages that the pair allows. Emits the chosen one, or undefined when the user
 * closes the dialog.
 */
export const LeverageDialog = ({
  themeData,
  title,
  lerverageRates,
  leverage,
  cancelText,
}: LeverageDialogOptions): Observable<number | undefined> =>
  askInDialog((answer) => (
    <AlertBaseContainer
      theme={themeData}
      title={title}
      content={
        <View role="radiogroup">
          {lerverageRates.map((rate) => (
            <LeverageSettingItem
              key={rate}
              theme={themeData}
              rate={rate}
              isChosen={rate === leverage}
              onPress={() => answer(rate)}
            />
          ))}
        </View>
      }
      actions={[{ name: cancelText, callBack: () => answer(undefined) }]}
      onCancel={() => answer(undefined)}
    />
  ));

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    width: '100%',
    height: 48,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  text: { fontSize: 15 },
  check: { width: 16, height: 12 },
});
