/*
 * Gives a component the bot menu for the selected exchange and market, rebuilt only when one of
 * these, the language function or the dark theme changes.
 */
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { useTradeSelectedInfo } from '../../../store/tradeSelectedSlice';
import { getBotMenuConfig } from './botMenu';

export const useBotMenuConfig = () => {
  const str = useStr();
  const { isDark } = useTheme();
  const selected = useTradeSelectedInfo();
  const exchange = selected?.keyInfo.exchange;
  const isFuture = selected?.isFuture;
  return useMemo(
    () => getBotMenuConfig(str, isDark, exchange, isFuture),
    [str, isDark, exchange, isFuture],
  );
};
