/*
 * Draws the kit's back button with its icon size fixed at 20.
 */
import { memo } from 'react';
import { BackButton, type BackButtonProps } from './BackButton';

export const NavigationLeft = memo((props: BackButtonProps) => (
  <BackButton {...props} iconSize={20} />
));
