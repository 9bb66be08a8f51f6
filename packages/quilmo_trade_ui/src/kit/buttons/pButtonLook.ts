/*
 * Picks the fill, text colour and optional shadow of a button from its type and state. Primary is
 * settled first, as only there does `fakeDisable` count and a shadow exist; the other types share
 * the plain disabled look.
 */
import type { ThemeData } from '@kestrelvane/ui_base';
import type { ViewStyle } from 'react-native';
import { isQuilmoProduct } from '../host/isQuilmoProduct';

export const PButtonType = {
  primary: 'primary',
  default: 'default',
  cancel: 'cancel',
  close: 'close',
} as const;
/**
 * Shares the object's name, so callers may pass `PButtonType.cancel` or the plain string 'cancel'.
 */
export type PButtonType = (typeof PButtonType)[keyof typeof PButtonType];

interface PButtonLook {
  fill: string;
  text: string;
  shadow?: ViewStyle;
}

interface PButtonState {
  type: PButtonType;
  disabled: boolean;
  fakeDisable: boolean;
}

export const pButtonLook = (
  theme: ThemeData,
  { type, disabled, fakeDisable }: PButtonState,
): PButtonLook => {
  const disabledLook = { fill: theme.c_F2F4F7_26282C, text: theme.c_AEB2BD_5C6068 };
  if (type === PButtonType.primary) {
    if (disabled || fakeDisable) {
      // This fill ends in the alpha digits 33, which is 51/255 or 20%, while the text keeps the
      // common disabled colour.
      return isQuilmoProduct() ? { ...disabledLook, fill: '#FF702833' } : disabledLook;
    }
    return {
      fill: theme.c_FF7028_2,
      text: '#FFFFFF',
      shadow: {
        shadowColor: theme.c_FF7028_2,
        shadowOffset: { width: 0, height: 3 },
        shadowOpacity: 0.3,
        shadowRadius: 6,
        elevation: 4,
      },
    };
  }
  if (disabled) {
    return disabledLook;
  }
  // Any type other than cancel, `close` included, gets the default look here.
  return type === PButtonType.cancel
    ? { fill: '#F6F6F6', text: '#000000' }
    : { fill: theme.c_F8F9FB_26282C, text: theme.c_FF7028_2 };
};
