/*
 * Draws a settings row with a switch at its right. A change goes to `useDecision`, which holds the
 * caller's callback, while the switch keeps showing the caller's `value`.
 */
import { useDecision } from '@kestrelvane/quilmo_trade_ui';
import { type ImageSourcePropType, View } from 'react-native';
import { QuilmoSwitch } from './QuilmoSwitch';
import { SettingItemView } from './SettingItemView';

interface SettingSwitchViewProps {
  icon?: ImageSourcePropType;
  title: string;
  content?: string;
  value: boolean;
  onValueChange: (value: boolean) => void;
}

export const SettingSwitchView = ({ value, onValueChange, ...row }: SettingSwitchViewProps) => {
  const { ref, isIgnoring, paleStyle, onPress } = useDecision(onValueChange);
  // The row gets no `onPress`, so it stays a plain view around the switch.
  return (
    <SettingItemView
      {...row}
      showRightIcon={false}
      rightView={
        <View ref={ref} aria-disabled={isIgnoring || undefined} style={paleStyle}>
          <QuilmoSwitch value={value} onValueChange={onPress} accessibilityLabel={row.title} />
        </View>
      }
    />
  );
};
