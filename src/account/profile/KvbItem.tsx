/*
 * Shows the user's reward tokens and their value in the chosen currency as one row of the profile
 * page. The total is fetched per user and checked before use, and a spinner takes its place until
 * it is there. The value arrives in US dollars and is converted with the current exchange rate at
 * each render.
 */
import { useExchangeRate } from '@kestrelvane/quilmo_trade_ui';
import { checkedBy, getAsUser, isNumber, isRecordWith, SafeDecimal } from '@kestrelvane/trade_lib';
import { useColours, useStn } from '@kestrelvane/ui_base';
import { ActivityIndicator } from 'react-native';
import { getHostConfig } from '../../device/HostConfigManager';
import { usePageQuery } from '../../navigation/usePageQuery';
import { useAccountInfo } from '../../store/accountSlice';
import { SettingItemView } from '../../widgets/SettingItemView';

/** The user's reward tokens as the service sends them, with its misspelling `availabe`. */
interface RewardTokens {
  availabe: number;
  in_usd: number;
}

const isRewardTokens = isRecordWith<RewardTokens>({ availabe: isNumber });

const queryTotal = () =>
  getAsUser<unknown>(`${getHostConfig().tradeServiceHost}/share_grid/kvb_total`).pipe(
    checkedBy(isRewardTokens),
  );

/** How many reward tokens the user has, and what they are worth. */
export const KvbItem = () => {
  const stn = useStn();
  const { brand } = useColours();
  const { currency, exchangeRate } = useExchangeRate();
  const { userId = '' } = useAccountInfo();
  const total = usePageQuery(userId, queryTotal, { name: 'kvb_total' });

  // Tests for the missing answer, not for an empty balance: a total with `availabe` 0 is still an
  // object and gets past this.
  if (!total) {
    return (
      <SettingItemView
        title="KVB"
        rightView={<ActivityIndicator size="small" color={brand} />}
        showRightIcon={false}
      />
    );
  }
  const { availabe, in_usd } = total;
  // With `in_usd` 2.5 and a rate of 4, `worth` is 10.
  const worth = new SafeDecimal(in_usd).times(exchangeRate).toNumber();
  return (
    <SettingItemView
      title="KVB"
      rightText={availabe === 0 ? '0' : `${stn(availabe)}KVB ≈ ${stn(worth)}${currency}`}
      showRightIcon={false}
    />
  );
};
