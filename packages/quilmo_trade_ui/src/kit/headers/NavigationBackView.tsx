import { BackButton, type BackButtonProps } from './BackButton';

/** A `BackButton` with the larger icon of the app's own headers. */
export const NavigationBackView = (props: BackButtonProps) => (
  <BackButton {...props} iconSize={22} />
);
