/*
 * Blurs what lies behind the view by `radius` pixels and tints it, 65 % black if `dark`, else 20 %
 * white.
 */
import type { ViewProps } from 'react-native';
import { View } from 'react-native-web';

interface Props extends ViewProps {
  radius: number;
  dark: boolean;
}

export function KVBlurView({ radius, dark, ...others }: Props) {
  return (
    <View {...others}>
      <div
        style={{
          flex: 1,
          backdropFilter: `blur(${radius}px)`,
          background: dark ? 'rgb(0 0 0 / 65%)' : 'rgb(255 255 255 / 20%)',
        }}
      />
    </View>
  );
}
