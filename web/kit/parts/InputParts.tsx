/*
 * Shows the library's text fields in their main variants: with tags, signed, with an error colour,
 * in a narrow row, with steps and with a clear button. Three fields are tied to state through a
 * value and a change handler, and two of those repeat the state in the specimen's name, so what
 * the form received can be compared with what the field displays. The others get a literal value
 * or none, and their input is not kept here.
 */
import {
  BasicInput,
  ClearButtonTextInput,
  ClearInput,
  CustomInput,
  LabelInput,
  LabelInput2,
  TextInputEffect,
} from '@kestrelvane/quilmo_trade_ui';
import { useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Specimen, Specimens } from '../Specimens';

/**
 * Lives outside the component, so the field gets the same object on each render.
 */
const tip = { title: 'Trigger price', content: 'The bot starts at this price.', enter: 'Got it' };

export const InputParts = () => {
  const theme = useTheme();
  // Kept as a string, as the field reports it, so a half-typed number is not altered by a
  // conversion. The tags write here too: index 0, '50%', sets '0.5' and the other tag, '100%',
  // sets '1'.
  const [amount, setAmount] = useState('');
  const [offset, setOffset] = useState('');
  // Starts with a digit instead of empty, so the field has something to clear from the start.
  const [cleared, setCleared] = useState('7');
  // The long labels are deliberately wider than their fields, once with a value and a tag beside
  // them and once without, to show how each layout copes. `getBubbleText` builds its text from the
  // input alone: 12 gives '≈ 12 USD', with no rate applied.
  return (
    <Specimens>
      <Specimen name={`LabelInput2, 4 digits; the form has "${amount}"`}>
        <LabelInput2
          label="Amount"
          value={amount}
          precision={4}
          tag={['50%', '100%']}
          onTextChanged={setAmount}
          onSelectTagIndex={(index) => setAmount(index === 0 ? '0.5' : '1')}
        />
      </Specimen>
      <Specimen name={`LabelInput2, signed; the form has "${offset}"`}>
        <LabelInput2
          label="Offset"
          value={offset}
          supportNegative
          tip={tip}
          onTextChanged={setOffset}
        />
      </Specimen>
      <Specimen name="LabelInput2 with an error">
        <LabelInput2 label="Price" value="0" tintColor={theme.warning} />
      </Specimen>
      <Specimen name="LabelInput2, two in a row, with long labels">
        <View style={styles.row}>
          <LabelInput2 label="A label that is longer than its field" style={styles.half} />
          <LabelInput2
            label="A label that is longer than its field"
            value="0.0125"
            tag={['Max']}
            style={styles.half}
          />
        </View>
        <LabelInput2
          label="A label that is longer than its field, which has a line of its own"
          tag={['50%', '100%']}
          style={styles.next}
        />
      </Specimen>
      <Specimen name="LabelInput with steps">
        <LabelInput
          theme={theme}
          label="Price"
          value="1.50"
          precision={2}
          borderColor={theme.c_AEB2BD_1}
          backgroundColor={theme.c_FFFFFF_5}
        />
      </Specimen>
      <Specimen name="BasicInput">
        <BasicInput
          theme={theme}
          value="12"
          onChanged={() => {}}
          placeholder="0.00"
          suffixText="USDT"
        />
      </Specimen>
      <Specimen name="ClearInput">
        <ClearInput label="Grids" value={cleared} onTextChanged={setCleared} precision={0} />
      </Specimen>
      <Specimen name="TextInputEffect">
        <TextInputEffect
          theme={theme}
          label="Take profit"
          getBubbleText={(text) => `≈ ${text} USD`}
        />
      </Specimen>
      <Specimen name="CustomInput">
        <CustomInput
          label="Name of the bot"
          tag={['Paste']}
          borderColor={theme.c_DBDEE6_1}
          onSelectTagIndex={() => {}}
        />
        <CustomInput label="Refused" value="?" exception style={styles.next} />
        <CustomInput
          label="Name of the bot, as it will be shown to your copiers"
          tag={['Paste']}
          borderColor={theme.c_DBDEE6_1}
          style={styles.next}
        />
      </Specimen>
      <Specimen name="ClearButtonTextInput">
        <ClearButtonTextInput
          autoFocus={false}
          placeholder="Search"
          placeholderTextColor={theme.c_AEB2BD_5C6068}
          style={{ height: 40, color: theme.colorTextAccent }}
        />
      </Specimen>
    </Specimens>
  );
};

/**
 * `half` gives both fields of a row an equal share of the width that is left after the gap of 10;
 * without it their widths would follow their contents.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  half: { flex: 1 },
  next: { marginTop: 16 },
});
