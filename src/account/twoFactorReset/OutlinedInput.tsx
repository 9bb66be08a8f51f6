import { CustomInput } from '@kestrelvane/quilmo_trade_ui';
import { useTheme } from '@kestrelvane/ui_base';
import type { ComponentProps } from 'react';

/**
 * The kit's input field in the colours of a page. The label lies on the border, and its background
 * hides the border behind it.
 */
export const OutlinedInput = (props: ComponentProps<typeof CustomInput>) => {
  const theme = useTheme();
  return (
    <CustomInput
      {...props}
      labelStyle={{ backgroundColor: theme.c_FFFFFF_000000 }}
      borderColor={theme.c_DBDEE6_393C43}
    />
  );
};
