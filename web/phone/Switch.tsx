import type { ComponentType } from 'react';
import type { SwitchProps } from 'react-native';
import { Switch as WebSwitch } from 'react-native-web';

interface WebSwitchProps extends SwitchProps {
  activeThumbColor?: SwitchProps['thumbColor'];
}

const TypedSwitch: ComponentType<WebSwitchProps> = WebSwitch;

/**
 * On phones, the thumb has the same colour when the switch is on; react-native-web uses another
 * colour then.
 */
export const Switch = (props: SwitchProps) => (
  <TypedSwitch activeThumbColor={props.thumbColor} {...props} />
);
