import { type PropsWithChildren, useState } from 'react';
import type { LocalStorageKeys } from '../host/LocalStorageTool';
import { AdvancedSettingRow } from './AdvancedSettingRow';

interface AdvancedSettingsProps extends PropsWithChildren {
  /** Where it is kept until the next visit whether they are shown. */
  localStorageKey: LocalStorageKeys;
}

/** The advanced fields of a form, below the row that folds them away. */
export const AdvancedSettings = ({ localStorageKey, children }: AdvancedSettingsProps) => {
  const [isAdvanced, setAdvanced] = useState(false);
  return (
    <>
      <AdvancedSettingRow
        localStorageKey={localStorageKey}
        isAdvanced={isAdvanced}
        onIsAdvancedChanged={setAdvanced}
      />
      {isAdvanced && children}
    </>
  );
};
