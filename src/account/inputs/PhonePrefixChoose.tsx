/*
 * Offers the dialling prefixes in `phonePrefixes` as a list of choices and reports the chosen one
 * to its caller.
 */
import { useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { type PhonePrefix, phonePrefixes } from './accountKinds';
import { SheetSelectView } from './SheetSelectView';

interface PhonePrefixChooseProps {
  defaultValue: PhonePrefix;
  onValueChanged: (prefix: PhonePrefix) => void;
}

export const PhonePrefixChoose = ({ defaultValue, onValueChanged }: PhonePrefixChooseProps) => {
  const str = useStr();
  // Own copy of the choice: `defaultValue` counts only at the first render, and this state moves
  // the check mark afterwards.
  const [current, setCurrent] = useState(defaultValue);
  return (
    <SheetSelectView
      title={str('phone_prefix_choose_title')}
      checkedId={current}
      itemList={phonePrefixes.map((prefix) => ({ id: prefix, title: prefix }))}
      onCheck={({ id }) => {
        setCurrent(id);
        onValueChanged(id);
      }}
    />
  );
};
