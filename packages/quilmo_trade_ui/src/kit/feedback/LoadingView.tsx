/*
 * Draws a `SpinnerFrame` in the theme's loading colour, unless the caller passes a colour of its
 * own.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { SpinnerFrame, type SpinnerFrameProps } from './SpinnerFrame';

export interface LoadingViewProps extends Omit<SpinnerFrameProps, 'color'> {
  color?: string;
}

export const LoadingView = ({ color, ...props }: LoadingViewProps) => {
  const theme = useTheme();
  return <SpinnerFrame {...props} color={color ?? theme.colorLoading} />;
};
