import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { Fragment } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import type { Observable } from 'rxjs';
import check from '../../resource/images/check.png';
import { HorizontalDivider } from '../buttons/HorizontalDivider';
import { PText } from '../text/PText';
import { TouchableOpacity } from '../text/TouchableOpacity';
import { AlertBaseContainer } from './AlertBaseContainer';
import { createDialogStream } from './dialogStream';

export interface Choice<Key extends string = string> {
  key: Key;
  name: string;
}

interface MultipleChoiceDialogContentProps {
  title: string;
  content: string;
  items: readonly Choice[];
  /** Of the item that is chosen now. */
  defaultKey?: string;
  theme: ThemeData;
  onCancel: () => void;
  onChoose: (key: string) => void;
}

export const MultipleChoiceDialogContent = ({
  title,
  content,
  items,
  defaultKey,
  theme,
  onCancel,
  onChoose,
}: MultipleChoiceDialogContentProps) => {
  const { text, textSoft, brand } = coloursOf(theme);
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

const choices = createDialogStream<string | undefined>();

/** Lets the user pick one of a few; emits its key, or nothing when the user changes nothing. */
export const MultipleChoiceDialog = (
  title: string,
  content: string,
  items: readonly Choice[],
  theme: ThemeData,
  defaultKey?: string,
): Observable<string | undefined> =>
  choices.show(({ answer }) => (
    <MultipleChoiceDialogContent
      {...{ title, content, items, theme, defaultKey }}
      onCancel={() => answer(undefined)}
      onChoose={answer}
    />
  ));

const styles = StyleSheet.create({
  paragraph: { marginBottom: 12, fontSize: 13, lineHeight: 19 },
  wide: { width: '100%' },
  row: { flexDirection: 'row', alignItems: 'center', width: '100%', minHeight: 48 },
  name: { flex: 1, fontSize: 15 },
  check: { width: 18, height: 18 },
});
