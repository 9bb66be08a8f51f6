/*
 * Gives `CheckRow` the look of a filled pill, 70 points high, with colours from the current theme.
 */
import { useTheme } from '@kestrelvane/ui_base';
import { memo } from 'react';
import check from '../../resource/images/icon/chcek_right_1.png';
import type { CheckItemViewProps } from './CheckItem';
import { CheckRow } from './CheckRow';

export const CheckItemView = memo((props: CheckItemViewProps) => {
  const theme = useTheme();
  // The `05` is an alpha of 5/255, about 2%, so `colorAccent2` has to be a six-digit hex colour.
  return (
    <CheckRow
      {...props}
      height={70}
      pillStyle={{
        borderRadius: 35,
        borderColor: props.checked ? theme.colorAccent2 : 'transparent',
        backgroundColor: theme.isLight ? `${theme.colorAccent2}05` : '#2A2C33',
      }}
      iconSide={53}
      iconGap={4}
      titleColor={theme.colorTextAccent}
      checkIcon={check}
    />
  );
});
