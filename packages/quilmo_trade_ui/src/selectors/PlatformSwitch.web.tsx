import type { ComponentType } from 'react';
import { Switch, type SwitchProps } from 'react-native';

interface BrowserSwitchProps extends SwitchProps {
  activeThumbColor?: SwitchProps['thumbColor'];
}

const BrowserSwitch: ComponentType<BrowserSwitchProps> = Switch;

/** The browser's switch has a colour of its own for the thumb of a switch that is on. */
export const PlatformSwitch = (props: SwitchProps) => (
  <BrowserSwitch activeThumbColor={props.thumbColor} {...props} />
);
