import { BotTradeButton } from '@kestrelvane/quilmo_trade_ui';
import type { ComponentProps } from 'react';
import { StyleSheet } from 'react-native';
import { BotButtonSide, BotButtonSize } from '../../store/botButtonSlice';
import { useAppSelector } from '../../store/useAppSelector';

type FloatingBotButtonProps = Omit<ComponentProps<typeof BotTradeButton>, 'size' | 'style'>;

/** Creates a bot. The user has chosen its side and its size in the settings. */
export const FloatingBotButton = (props: FloatingBotButtonProps) => {
  const { side, size } = useAppSelector((state) => state.botButtonType);
  return (
    <BotTradeButton
      {...props}
      size={size === BotButtonSize.default ? 'default' : 'min'}
      style={[styles.button, side === BotButtonSide.left ? styles.left : styles.right]}
    />
  );
};

const styles = StyleSheet.create({
  button: { position: 'absolute', bottom: 30, height: 40 },
  left: { left: 18 },
  right: { right: 18 },
});
