/*
 * Checks NumberInput through a small controlled form, which stores each reported number and passes
 * it back as the new value. Keys and pastes are both simulated by setting the field's whole text
 * and caret in an input event, because the component has to tell them apart by comparing texts.
 * One test presses random keys and compares the field with a simple model of a text field and its
 * number rules. The order of inputs within a test matters, since the component compares each text
 * with the last.
 */
import { BaseProvider, DateFormatter } from '@kestrelvane/ui_base';
import { fireEvent, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import { lightTheme, renderInTheme } from '../../__fixtures__/renderInTheme';
import { NumberInput, type NumberInputProps } from './NumberInput';

/**
 * `inputProps` is left out because Form sets it itself, for the label by which `field` finds the
 * input.
 */
interface FormProps extends Omit<NumberInputProps, 'inputProps'> {
  /** The value that the "Fill" button writes into the field, as other parts of a form do. */
  fill?: string;
}

const Form = ({ onChanged, fill = '', value, ...props }: FormProps) => {
  // `value` is only the first value. Later ones come from typing or from the button, which sets
  // the state without calling `onChanged`.
  const [amount, setAmount] = useState(value);
  return (
    <>
      <NumberInput
        {...props}
        value={amount}
        onChanged={(text) => {
          setAmount(text);
          onChanged(text);
        }}
        inputProps={{ 'aria-label': 'Amount' }}
      />
      <button type="button" aria-label="Fill" onClick={() => setAmount(fill)} />
    </>
  );
};

const field = () => screen.getByLabelText<HTMLInputElement>('Amount');
/** Changes the field's text. The caret then stands behind what was typed or pasted. */
const type = (text: string, caret = text.length) =>
  fireEvent.input(field(), {
    target: { value: text, selectionStart: caret, selectionEnd: caret },
  });

test('reports each new number once, and drops invalid characters and surplus decimals', () => {
  const onChanged = vi.fn();
  renderInTheme(<Form precision={2} onChanged={onChanged} />);
  // The field asks for the decimal keyboard, because the iPhone's keyboard for whole numbers has no
  // decimal point.
  expect(field().inputMode).toBe('decimal');
  for (const text of ['12.3', '12.34', '12.34x', '12.345']) {
    type(text);
  }
  // "12.34x" and "12.345" both clean to "12.34", which has already been reported.
  expect(onChanged.mock.calls).toEqual([['12.3'], ['12.34']]);
  expect(field().value).toBe('12.34');

  // Differs from "12.34" by more than one key, so it counts as pasted and its comma as a grouping
  // mark.
  type('1,234.5');
  expect(onChanged).toHaveBeenLastCalledWith('1234.5');
});

test('shows a trailing point, but reports the number without it', () => {
  const onChanged = vi.fn();
  renderInTheme(<Form precision={2} supportNegative onChanged={onChanged} />);
  for (const text of ['-', '-3', '-3.', '-3.0']) {
    type(text);
    expect(field().value).toBe(text);
  }
  // "-" counts as "" and "-3." as "-3", so neither differs from the value before it.
  expect(onChanged.mock.calls.flat()).toEqual(['-3', '-3.0']);
});

test('never turns 10,50 into 1050 where only whole numbers are allowed', () => {
  const onChanged = vi.fn();
  renderInTheme(<Form precision={0} onChanged={onChanged} />);
  type('10');
  for (const key of [',', '5', '0']) type(`${field().value}${key}`);
  expect(field().value).toBe('10.');
  expect(onChanged.mock.calls).toEqual([['10']]);

  type('');
  for (const key of ',,6') type(`${field().value}${key}`);
  expect(field().value).toBe('6');
});

test('reads commas and points as grouping marks only in pasted numbers', () => {
  renderInTheme(<Form onChanged={() => {}} />);
  for (const [text, shown] of [
    ['80,000', '80000'],
    ['1,234,567', '1234567'],
    ['Rp 1.234.567', '1234567'],
    ['1,25,000', '125000'],
    ['12,34,567.5', '1234567.5'],
    ['$97,000', '97000'],
    ['95,800 USDT', '95800'],
    ['0,123', '0.123'],
    ['80', '80'],
    ['80,', '80.'],
    ['80000', '80000'],
    ['80,000', '80000'],
    // Pasted once more.
    ['80,000', '80000'],
    // These differ from each other like texts with one more key.
    ['1,234.5', '1234.5'],
    ['1,234.56', '1234.56'],
    ['1,234.5', '1234.5'],
    ['１，５', '1.5'],
  ] as const) {
    // All texts go into the same field, so "80," directly after "80" is one typed key and its
    // comma a decimal point, while "80,000" after "80000" can't be one key.
    type(text);
    expect(field().value).toBe(shown);
  }
});

interface FieldText {
  text: string;
  /** The selected part of the text. Both are the caret's position if nothing is selected. */
  start: number;
  end: number;
}

/** What a text field makes of a key. */
const pressKey = ({ text, start, end }: FieldText, key: string): FieldText => {
  const hasSelection = start < end;
  // Without a selection, Backspace takes the character before the caret and Delete the one after
  // it. With one, either removes just the selection. An empty `key` types nothing, but also
  // removes the selection.
  const from = key === 'Backspace' && !hasSelection ? Math.max(start - 1, 0) : start;
  const to = key === 'Delete' && !hasSelection ? end + 1 : end;
  const character = key.length === 1 ? key : '';
  const caret = from + character.length;
  return { text: text.slice(0, from) + character + text.slice(to), start: caret, end: caret };
};

/** What a number field with four decimals makes of a key. */
const pressNumberKey = (last: FieldText, key: string): FieldText => {
  // A mark may replace a selected point, so only the text outside the selection counts.
  const unselected = last.text.slice(0, last.start) + last.text.slice(last.end);
  const isMark = key === ',' || key === '.';
  const isIgnored = key === 'e' || (isMark && unselected.includes('.'));
  const { text, start } = pressKey(last, isIgnored ? '' : key.replace(',', '.'));
  const zero = text.startsWith('.') ? '0' : '';
  // Cuts surplus decimals: 9 typed right after the point of "1.2345" gives "1.92345", shown as
  // "1.9234" with the caret at 3.
  const shown = (zero + text).replace(/(\.\d{4}).+/, '$1');
  const caret = Math.min(start + zero.length, shown.length);
  return { text: shown, start: caret, end: caret };
};

test('ignores another decimal mark and letters, whatever the user types, corrects and selects', async () => {
  const keys = [...'01234567890,,,...e', 'Backspace', 'Backspace', 'Delete'];
  let seed = 1;
  /** Returns a random whole number below `limit`, the same in every run of the test. */
  const random = (limit: number) => {
    seed = (seed * 48271) % 2147483647;
    return seed % limit;
  };
  const onChanged = vi.fn();
  renderInTheme(<Form precision={4} onChanged={onChanged} />);
  field().focus();
  /** Like `type`, but also waits until the field has moved the caret. */
  const typeAndWait = async (text: string, caret: number) => {
    type(text, caret);
    await null;
  };
  for (let round = 0; round < 1000; round += 1) {
    if (round % 20 === 0) await typeAndWait('', 0);
    const { value, selectionEnd } = field();
    const last = { text: value, start: selectionEnd ?? 0, end: selectionEnd ?? 0 };
    if (random(4) === 0) {
      // In about a quarter of the rounds, the caret moves or a part is selected. The field isn't
      // told: the component sees only the resulting text and caret.
      last.end = random(value.length + 1);
      last.start = random(2) === 0 ? last.end : random(last.end + 1);
    }
    const key = keys[random(keys.length)] ?? '';
    const input = pressKey(last, key);
    await typeAndWait(input.text, input.end);
    const { text, end } = pressNumberKey(last, key);
    const result = { text: field().value, caret: field().selectionEnd };
    expect(result, `"${key}" in ${JSON.stringify(last)}`).toEqual({ text, caret: end });
    // Also holds after a key without effect, as the last report still fits. A final point isn't
    // part of it: "12." is reported as "12".
    expect(onChanged.mock.lastCall).toEqual([text.replace(/\.$/, '')]);
  }
});

test('reads pasted groups also on a Swiss phone, which writes 80’000', () => {
  renderInTheme(
    <BaseProvider
      locale={{ locale: 'de-CH', messages: {} }}
      theme={lightTheme}
      dateFormatter={new DateFormatter()}
    >
      <Form onChanged={() => {}} />
    </BaseProvider>,
  );
  type('80,000');
  expect(field().value).toBe('80000');
});

test('reads a typed comma as the decimal point even if keys are faster than the app', () => {
  renderInTheme(<Form precision={1} onChanged={() => {}} />);
  // Phones ignore the corrected text "1." when the next key has already been pressed.
  for (const text of ['1', '1,', '1,2', '1,23', '1,234', '1,2345', '1,234']) type(text);
  // "1,234" comes one key after "1,23", so its comma remains the decimal point. As a paste it
  // would be 1234.
  expect(field().value).toBe('1.2');
});

test.each([
  { value: '9', inputs: ['90|', '905|'], shown: '905' },
  { value: '9', inputs: ['9,|', '9,5|'], shown: '9.5' },
  { value: '9', inputs: ['95|', '9|'], shown: '9' },
  { value: '1.234', inputs: ['1.234,|', '1.234,,|'], shown: '1.234' },
  { value: '1234.5', inputs: ['1,|234.5', '1,9|234.5'], shown: '19234.5' },
])('reads $inputs as $shown if a busy phone passes on both keys at once', (keys) => {
  const onChanged = vi.fn();
  renderInTheme(
    <>
      <Form onChanged={onChanged} />
      {/* React renders only after the handler, as after all events that a phone has queued. */}
      <button
        type="button"
        aria-label="Queue"
        onClick={() => {
          // The `|` marks the caret. After "9,|" the component already counts on "9.", which
          // "9,5|" doesn't continue, so it compares that text with the raw "9," instead.
          for (const input of keys.inputs) type(input.replace('|', ''), input.indexOf('|'));
        }}
      />
    </>,
  );
  type(keys.value);
  fireEvent.click(screen.getByLabelText('Queue'));
  expect(field().value).toBe(keys.shown);
  // For "1.234" the report of the first text is still the last one, because two more marks change
  // nothing.
  expect(onChanged).toHaveBeenLastCalledWith(keys.shown);
});

test('cleans later values of the form without reporting them, but not the first value', () => {
  const onChanged = vi.fn();
  renderInTheme(<Form precision={1} value="7.891" fill="5.678" onChanged={onChanged} />);
  expect(field().value).toBe('7.891');
  fireEvent.click(screen.getByLabelText('Fill'));
  expect(field().value).toBe('5.6');
  // The form keeps "5.678" although the field shows "5.6".
  expect(onChanged).not.toHaveBeenCalled();
});

test('shows all decimals of a value when the precision loads after it', () => {
  const form = (precision: number) => (
    <Form precision={precision} fill="0.00000123" onChanged={vi.fn()} />
  );
  const { rerender } = renderInTheme(form(4));
  fireEvent.click(screen.getByLabelText('Fill'));
  expect(field().value).toBe('0.0000');
  // Cleans the form's value anew, since the digits that were cut can't be regained from the shown
  // "0.0000".
  rerender(form(8));
  expect(field().value).toBe('0.00000123');
});

test.each([
  { precision: 2, shown: '0.25' },
  { precision: 0, shown: '0.' },
])('keeps a typed decimal point when a precision of $precision loads', ({ precision, shown }) => {
  const form = (decimals?: number) => <Form precision={decimals} onChanged={vi.fn()} />;
  const { rerender } = renderInTheme(form());
  for (const key of '0,') type(field().value + key);
  // The form holds "0" and the field "0.", which differ only by the point, so the shown text
  // stays.
  rerender(form(precision));
  for (const key of '25') type(field().value + key);
  expect(field().value).toBe(shown);
});
