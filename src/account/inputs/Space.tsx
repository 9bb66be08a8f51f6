/*
 * An otherwise unstyled `View` that takes up the given room; `memo` skips renders while its
 * properties stay the same.
 */
import { memo, type ReactNode } from 'react';
import { type DimensionValue, View } from 'react-native';

interface SpaceProps {
  flex?: number;
  width?: DimensionValue;
  height?: DimensionValue;
  children?: ReactNode;
}

export const Space = memo(({ flex, width, height, children }: SpaceProps) => (
  <View style={{ flex, width, height }}>{children}</View>
));
