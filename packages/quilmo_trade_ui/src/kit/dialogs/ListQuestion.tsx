/*
 * Asks the user to pick one entry from a list in a dialog without buttons. A tap on a row answers
 * at once through `onChoose`, with no separate confirmation. Tapping beside the dialog, the back
 * button and the escape gesture all lead to `onCancel`. Neither callback closes the dialog from
 * here, so the owner has to remove it.
 */
import { coloursOf, type ThemeData, useTheme } from '@kestrelvane/ui_base';
import { Fragment } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import check from '../../resource/images/check.png';
import { TouchableOpacity } from '../buttons/TouchableOpacity';
import { PText } from '../text/PText';
import { HorizontalDivider } from '../widgets/HorizontalDivider';
import { AlertBaseContainer } from './AlertBaseContainer';

export interface Choice<Key extends string = string> {
  /**
   * Identifies the row for React and is the answer passed to `onChoose`, so it must be unique
   * within the list.
   */
  key: Key;
  name: string;
}

export interface ListQuestionTexts<Key extends string> {
  title: string;
  content: string;
  items: readonly Choice<Key>[];
  /**
   * Marks the row that's checked when the question appears. It's a plain string, not a `Key`, so a
   * stored value that's no longer among the items is accepted and simply leaves all rows
   * unchecked.
   */
  defaultKey?: string;
  theme?: ThemeData;
}

interface ListQuestionProps<Key extends string> extends ListQuestionTexts<Key> {
  onCancel: () => void;
  /**
   * Gets the key with its narrow type: items with the keys `'a' | 'b'` give a callback that takes
   * just those two.
   */
  onChoose: (key: Key) => void;
}

export const ListQuestion = <Key extends string>({
  title,
  content,
  items,
  defaultKey,
  theme,
  onCancel,
  onChoose,
}: ListQuestionProps<Key>) => {
  // Called even when `theme` is given, because hooks must run on each render.
  const screenTheme = useTheme();
  const { text, textSoft, brand } = coloursOf(theme ?? screenTheme);
  // The content is an element, so `AlertBaseContainer` renders it as it is and the paragraph needs
  // its own style and colour.
  return (
    <AlertBaseContainer
      theme={theme}
      title={title}
      onCancel={onCancel}
      isDismissable
      content={
        <>
          <PText style={[styles.paragraph, { color: textSoft }]}>{content}</PText>
          {items.map(({ key, name }) => (
            <Fragment key={key}>
              <HorizontalDivider />
              <TouchableOpacity
                accessibilityRole="radio"
                aria-checked={key === defaultKey}
                onPress={() => onChoose(key)}
                touchViewStyle={styles.wide}
              >
                <View style={styles.row}>
                  <PText style={[styles.name, { color: text }]}>{name}</PText>
                  {key === defaultKey && (
                    <Image source={check} style={[styles.check, { tintColor: brand }]} />
                  )}
                </View>
              </TouchableOpacity>
            </Fragment>
          ))}
        </>
      }
    />
  );
};

/**
 * `wide` stretches the touchable and `row` fills it, so a tap to the right of a short name counts
 * too.
 */
const styles = StyleSheet.create({
  paragraph: { marginBottom: 12, fontSize: 13, lineHeight: 19 },
  wide: { width: '100%' },
  row: { flexDirection: 'row', alignItems: 'center', width: '100%', minHeight: 48 },
  name: { flex: 1, fontSize: 15 },
  check: { width: 18, height: 18 },
});
