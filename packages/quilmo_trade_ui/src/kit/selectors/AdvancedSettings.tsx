import { type PropsWithChildren, useState } from 'react';
import type { LocalStorageKeys } from '../host/LocalStorageTool';
import { AdvancedSettingRow } from './AdvancedSettingRow';

interface AdvancedSettingsProps extends PropsWithChildren {
  localStorageKey: LocalStorageKeys;
}

/** The advanced fields of a form, below a row that expands and collapses them. */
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
