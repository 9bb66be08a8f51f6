import type { ComponentType } from 'react';
import type { SwitchProps } from 'react-native';
import { Switch as WebSwitch } from 'react-native-web';

interface WebSwitchProps extends SwitchProps {
  activeThumbColor?: SwitchProps['thumbColor'];
}

const TypedSwitch: ComponentType<WebSwitchProps> = WebSwitch;

/**
 * A switch whose thumb has the same colour when it is on, as on phones. react-native-web uses
 * another colour then.
 */
export const Switch = (props: SwitchProps) => (
  <TypedSwitch activeThumbColor={props.thumbColor} {...props} />
);
