/*
 * Pins the trade button to a bottom corner of its parent. The side and the size come from
 * `botButtonType` in the app store, and the caller supplies the remaining props.
 */
import { BotTradeButton } from '@kestrelvane/quilmo_trade_ui';
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { BotButtonSide, BotButtonSize } from '../../store/AppStoreState';
import { useAppSelector } from '../../store/useAppSelector';

/**
 * Leaves out the two props that are set below, after the spread, and would override the caller's
 * values.
 */
type FloatingBotButtonProps = Omit<ComponentProps<typeof BotTradeButton>, 'size' | 'style'>;

export const FloatingBotButton = (props: FloatingBotButtonProps) => {
  const { side, size } = useAppSelector((state) => state.botButtonType);
  const isPill = size === BotButtonSize.default;
  return (
    <BotTradeButton
      {...props}
      size={isPill ? 'default' : 'min'}
      style={[
        styles.button,
        isPill && styles.pill,
        side === BotButtonSide.left ? styles.left : styles.right,
      ]}
    />
  );
};

const styles = StyleSheet.create({
  button: { position: 'absolute', bottom: 30 },
  pill: { height: 40 },
  left: { left: 18 },
  right: { right: 18 },
});
