/*
 * Draws the platform's switch in fixed brand colours; only the track's colour in the off state
 * depends on the theme.
 */
import { useTheme } from '@kestrelvane/ui_base';
import type { SwitchProps } from 'react-native';
import { PlatformSwitch } from './PlatformSwitch';

export const QuilmoSwitch = (props: Omit<SwitchProps, 'trackColor' | 'thumbColor'>) => {
  const { isLight } = useTheme();
  return (
    <PlatformSwitch
      {...props}
      trackColor={{ true: '#FF7028', false: isLight ? '#D4D4D6' : '#262629' }}
      thumbColor="#FFF"
    />
  );
};
