/*
 * Draws React Native's switch in the theme's accent colour. Callers can replace the white thumb,
 * but not the track colours.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { Switch, type SwitchProps } from 'react-native';

export const QuilmoSwitch = (props: SwitchProps) => {
  const { isDark, colorAccent } = useTheme();
  return (
    <Switch
      thumbColor="#FFFFFF"
      {...props}
      trackColor={{ true: colorAccent, false: isDark ? '#262629' : '#D4D4D6' }}
    />
  );
};
