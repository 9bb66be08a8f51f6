/*
 * Gathers balances, the price at the start of the day and the running bots from three hooks, and
 * passes them to the views. For the bots, undefined means still loading and an empty array means
 * none; the two cases get different placeholders, and the header tells them apart as well.
 */
import { LoadingView } from '@kestrelvane/quilmo_trade_ui';
import { Text, useStr, useStyle } from '@kestrelvane/ui_base';
import { View } from 'react-native';
import { useKeyBalances } from '../../keys/balances/useKeyBalances';
import { createBotStyles } from './botStyles';
import { ExchangeBotHeader } from './ExchangeBotHeader';
import { ExchangeBotItemView } from './ExchangeBotItemView';
import { ExchangeHoldView } from './ExchangeHoldView';
import { useRunningExchangeBots } from './useRunningExchangeBots';
import { useTodayInitPrice } from './useTodayInitPrice';

interface TradePageProps {
  exchange: string;
  base: string;
  quote: string;
}

/** The user's holding of the coin on this exchange, and the user's bots that run on the pair. */
export const TradePage = ({ exchange, base, quote }: TradePageProps) => {
  const str = useStr();
  const styles = useStyle(createBotStyles);
  // No exchange is passed here: `holdingOf` picks out the keys it needs, and uses the totals of
  // the others for the percentage of all assets.
  const keyBalances = useKeyBalances(0);
  // While this is 0, `dailyProfitOf` returns undefined and the profit cell shows "-".
  const todayInitPrice = useTodayInitPrice(exchange, base);
  const runningExchangeBots = useRunningExchangeBots(exchange, base, quote);
  const pair = { exchange, base, quote };
  // Keyed by the bot's id, so a row stays with its bot when others start or stop.
  return (
    <View>
      <ExchangeHoldView
        exchange={exchange}
        base={base}
        keyBalances={keyBalances}
        todayInitPrice={todayInitPrice}
      />
      <ExchangeBotHeader {...pair} runningExchangeBots={runningExchangeBots} />
      {!runningExchangeBots && <LoadingView style={styles.space} />}
      {runningExchangeBots?.length === 0 && (
        <View style={styles.space}>
          <Text style={styles.faint}>{str('no_running_bot')}</Text>
        </View>
      )}
      {runningExchangeBots?.map((bot) => (
        <ExchangeBotItemView key={bot.id} {...pair} exchangeOrder={bot} />
      ))}
    </View>
  );
};
