import type { ImageSourcePropType } from 'react-native';
import { QuilmoSwitch } from './QuilmoSwitch';
import { SettingItemView } from './SettingItemView';

interface SettingSwitchViewProps {
  icon?: ImageSourcePropType;
  title: string;
  content?: string;
  value: boolean;
  onValueChange: (value: boolean) => void;
}

export const SettingSwitchView = ({ value, onValueChange, ...row }: SettingSwitchViewProps) => (
  <SettingItemView
    {...row}
    showRightIcon={false}
    rightView={
      <QuilmoSwitch value={value} onValueChange={onValueChange} accessibilityLabel={row.title} />
    }
  />
);
