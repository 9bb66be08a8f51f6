import { CustomInput } from '@kestrelvane/quilmo_trade_ui';
import { useColours } from '@kestrelvane/ui_base';
import type { ComponentProps } from 'react';

/**
 * The kit's input field in the colours of a page. The label lies on the border, and its background
 * hides the border behind it.
 */
export const OutlinedInput = (props: ComponentProps<typeof CustomInput>) => {
  const { page, edge } = useColours();
  return <CustomInput {...props} labelStyle={{ backgroundColor: page }} borderColor={edge} />;
};
