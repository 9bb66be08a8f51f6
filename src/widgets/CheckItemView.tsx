import { type CheckItemViewProps, CheckRow } from '@kestrelvane/quilmo_trade_ui';
import { useTheme } from '@kestrelvane/ui_base';
import { memo } from 'react';
import checkIcon from '../images/ic_check.png';

/**
 * A row for one choice with a large icon. The row is light in both themes, so that dark icons stay
 * visible.
 */
export const CheckItemView = memo((props: CheckItemViewProps) => {
  const { colorAccent } = useTheme();
  return (
    <CheckRow
      {...props}
      height={70}
      pillStyle={{
        borderRadius: 35,
        borderColor: props.checked ? colorAccent : 'transparent',
        backgroundColor: '#F9FCFF',
      }}
      iconSide={53}
      iconGap={12}
      titleColor="#292C33"
      checkIcon={checkIcon}
      checkColor={colorAccent}
    />
  );
});
