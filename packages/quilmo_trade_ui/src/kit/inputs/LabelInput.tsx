/*
 * Puts a number field, its floating label, step buttons, quick-fill tags or a help badge, and a
 * suffix into one bordered row. Typed numbers and steps take the same path: they replace the text
 * held here and are then reported to the form. A chosen tag is only reported by its index, so a
 * new number has to come back through `value`. The focus of the text field and of the help badge
 * is tracked together, and decides with the text whether the label is raised.
 */
import type { TextInputProps, ThemeData } from '@kestrelvane/ui_base';
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { enlargedWidth } from '../text/enlargedWidth';
import { FloatingLabel } from './FloatingLabel';
import { HelpBadge, type HelpTip } from './HelpBadge';
import { NumberInput } from './NumberInput';
import { type QuickFillTag, QuickFillTags } from './QuickFillTags';
import { StepBar } from './StepBar';
import { useFocusWithin } from './useFocusWithin';
import { useOwnText } from './useOwnText';

export interface LabelInputProps {
  theme: ThemeData;
  value?: string;
  onTextChanged?: (text: string) => void;
  /** The maximum number of decimals. The step buttons change the last of them. */
  precision?: number;
  supportNegative?: boolean;
  label?: string;
  labelPosition?: 'left' | 'right';
  size?: 'default' | 'max';
  borderColor?: string;
  /** Colours border and label, for instance while the field holds an error. */
  tintColor?: string;
  /** The background of the label and the step buttons. */
  backgroundColor?: string;
  hideFixBar?: boolean;
  tag?: readonly QuickFillTag[];
  tagWrapStyle?: StyleProp<ViewStyle>;
  onSelectTagIndex?: (index: number) => void;
  /** A help text, which a "?" in the focused field opens. Fields with tags don't show it. */
  tip?: HelpTip;
  renderSuffixView?: () => ReactNode;
  labelStyle?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /**
   * These reach the inner text field after everything that NumberInput sets. An `onFocus` or
   * `onBlur` in here would replace the handlers that keep `editing` up to date, so pass those
   * separately.
   */
  textInputProps?: TextInputProps;
  autoFocus?: boolean;
  onFocus?: () => void;
  onBlur?: () => void;
}

/** A number field whose label rises onto its border. */
export const LabelInput = ({
  theme,
  value,
  onTextChanged,
  precision,
  supportNegative,
  label,
  labelPosition = 'left',
  size = 'default',
  borderColor,
  tintColor,
  backgroundColor = theme.colorBackground,
  hideFixBar,
  tag = [],
  tagWrapStyle,
  onSelectTagIndex,
  tip,
  renderSuffixView,
  labelStyle,
  containerStyle,
  textStyle,
  textInputProps,
  autoFocus,
  onFocus,
  onBlur,
}: LabelInputProps) => {
  // Holds the number as reported, without an unfinished mark: while the field shows "300.", this
  // is "300", and the step buttons start from that.
  const [text, setText] = useOwnText(value);
  const editing = useFocusWithin();
  const [fieldWidth, setFieldWidth] = useState<number>();
  const lineColour = tintColor ?? borderColor;
  // The label is 16 high, so a resting `top` of 8 in the field of 35, or 14 in that of 44, leaves
  // it roughly centred.
  const isLow = size === 'default';

  // Shared by typing and stepping. `showZero` below bypasses it and so changes the text without
  // telling the form.
  const edit = (next: string) => {
    setText(next);
    onTextChanged?.(next);
  };

  return (
    <View
      style={[
        styles.container,
        { height: isLow ? 35 : 44, borderColor: lineColour },
        containerStyle,
      ]}
    >
      <NumberInput
        value={text}
        onChanged={edit}
        precision={precision}
        supportNegative={supportNegative}
        autoFocus={autoFocus}
        onFocus={() => {
          editing.onFocus();
          onFocus?.();
        }}
        onBlur={() => {
          // The form's `onBlur` follows the text field alone, whereas `editing` is also told when
          // the help badge gains or loses focus.
          editing.onBlur();
          onBlur?.();
        }}
        style={[styles.field, tag.length > 1 && styles.besideTags]}
        inputStyle={[{ color: theme.colorTextAccent }, textStyle]}
        inputProps={{
          selectionColor: theme.quilmo,
          'aria-label': label,
          onLayout: ({ nativeEvent }) => setFieldWidth(nativeEvent.layout.width),
          ...textInputProps,
        }}
      />
      {!hideFixBar && (
        <StepBar
          value={text}
          precision={precision}
          color={borderColor}
          backgroundColor={backgroundColor}
          onStep={edit}
          showZero={() => setText('0')}
        />
      )}
      {label ? (
        <FloatingLabel
          text={label}
          isRaised={editing.isFocused || text !== ''}
          restingTop={isLow ? 8 : 14}
          restingWidth={fieldWidth}
          side={labelPosition}
          style={[
            styles.label,
            { color: tintColor ?? theme.colorText5, backgroundColor },
            labelStyle,
          ]}
        />
      ) : null}
      {tag.length > 0 && (
        <QuickFillTags tags={tag} style={tagWrapStyle} onSelect={onSelectTagIndex} />
      )}
      {tag.length === 0 && tip && editing.isFocused && (
        <HelpBadge tip={tip} onFocus={editing.onFocus} onBlur={editing.onBlur} />
      )}
      {renderSuffixView?.()}
    </View>
  );
};

/**
 * The container draws the border, so `field` removes the one that NumberInput has by default.
 */
const styles = StyleSheet.create({
  container: { flexDirection: 'row', alignItems: 'center', borderWidth: 1, borderRadius: 5 },
  field: { flex: 1, height: '100%', borderWidth: 0 },
  // Keeps 68 points for the number, between the paddings of the field.
  besideTags: { minWidth: enlargedWidth(88) },
  label: { paddingHorizontal: 2 },
});
