import type { ComponentType } from 'react';
import type { SwitchProps } from 'react-native';
import { Switch as WebSwitch } from 'react-native-web';

interface WebSwitchProps extends SwitchProps {
  activeThumbColor?: SwitchProps['thumbColor'];
}

const Toolkit: ComponentType<WebSwitchProps> = WebSwitch;

/** A phone's thumb keeps its colour; the toolkit gives one that is on a colour of its own. */
export const Switch = (props: SwitchProps) => (
  <Toolkit activeThumbColor={props.thumbColor} {...props} />
);
