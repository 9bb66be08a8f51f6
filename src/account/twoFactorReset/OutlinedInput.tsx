import { CustomInput } from '@kestrelvane/quilmo_trade_ui';
import { useTheme } from '@kestrelvane/ui_base';
import type { ComponentProps } from 'react';

/** The kit's field on the ground of a page, whose colour its label needs to cut the border. */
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
