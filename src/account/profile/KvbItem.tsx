import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { getAsUser, requestWithRetry, SafeDecimal } from '@kestrelvane/trade_lib';
import { useStn, useTheme } from '@kestrelvane/ui_base';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { ActivityIndicator } from 'react-native';
import { getHostConfig } from '../../device/HostConfigManager';
import { SettingItemView } from '../../widgets/SettingItemView';
import { AccountManager } from '../AccountManager';

/** The user's reward tokens as the service sends them, with its misspelling `availabe`. */
interface RewardTokens {
  availabe: number;
  in_usd: number;
}

/** How many reward tokens the user has, and what they are worth. */
export const KvbItem = () => {
  const stn = useStn();
  const theme = useTheme();
  const { currency, exchangeRate } = useExchangeRate();
  const [total, setTotal] = useState<RewardTokens>();

  useFocusEffect(
    useCallback(() => {
      const address = `${getHostConfig().tradeServiceHost}/share_grid/kvb_total`;
      const subscription = requestWithRetry(
        () => AccountManager.shared.asUser(() => getAsUser<RewardTokens>(address)),
        { name: 'kvb_total' },
      ).subscribe(setTotal);
      return () => subscription.unsubscribe();
    }, []),
  );

  if (!total) {
    return (
      <SettingItemView
        title="KVB"
        rightView={<ActivityIndicator size="small" color={theme.colorAccent} />}
        showRightIcon={false}
      />
    );
  }
  const { availabe, in_usd } = total;
  const worth = new SafeDecimal(in_usd).times(exchangeRate).toNumber();
  return (
    <SettingItemView
      title="KVB"
      rightText={availabe === 0 ? '0' : `${stn(availabe)}KVB ≈ ${stn(worth)}${currency}`}
      showRightIcon={false}
    />
  );
};
