import { useTheme } from '@kestrelvane/ui_base';
import { memo } from 'react';
import check from '../../resource/images/check.png';
import type { CheckItemViewProps } from './CheckItem';
import { CheckRow } from './CheckRow';

/** A row in a list of choices, lower than `CheckItemView` and without a background. */
export const CheckItemView2 = memo((props: CheckItemViewProps) => {
  const theme = useTheme();
  return (
    <CheckRow
      {...props}
      height={65}
      pillStyle={{
        marginHorizontal: 16,
        borderRadius: 51,
        borderColor: props.checked ? '#3B8AFF' : 'transparent',
      }}
      iconSide={26}
      iconGap={15}
      titleColor={theme.colorTextAccent}
      checkIcon={check}
      checkColor={theme.colorAccent}
    />
  );
});
