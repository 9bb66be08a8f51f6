import type { ImageSourcePropType } from 'react-native';
import { QuilmoSwitch } from './QuilmoSwitch';
import { SettingItemView } from './SettingItemView';

interface SettingSwitchViewProps {
  icon?: ImageSourcePropType;
  title: string;
  /** A second line of text under the title. */
  content?: string;
  value: boolean;
  onValueChange: (value: boolean) => void;
}

/** A row of a settings list with a switch. */
export const SettingSwitchView = ({ value, onValueChange, ...row }: SettingSwitchViewProps) => (
  <SettingItemView
    {...row}
    showRightIcon={false}
    rightView={
      <QuilmoSwitch value={value} onValueChange={onValueChange} accessibilityLabel={row.title} />
    }
  />
);
