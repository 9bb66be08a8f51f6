import { BackButton, type BackButtonProps } from './BackButton';

/** As `NavigationLeft`, with an icon as large as those of the app's own headers. */
export const NavigationBackView = (props: BackButtonProps) => (
  <BackButton {...props} iconSize={22} />
);
