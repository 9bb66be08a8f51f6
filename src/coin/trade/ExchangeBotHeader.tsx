/*
 * Draws the title and the column captions above the running bots. Its history button opens the
 * bots tab, and first selects the key of a bot if the current selection belongs to another
 * exchange.
 */
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { Text, useStr, useStyle } from '@kestrelvane/ui_base';
import { View } from 'react-native';
import { useKeyInfoList } from '../../store/keyInfoSlice';
import { useTradeSelectedInfo } from '../../store/tradeSelectedSlice';
import { createBotStyles } from './botStyles';
import { TradeTitle } from './TradeTitle';
import { HistoryTab, useOrderHistory } from './useOrderHistory';

interface ExchangeBotHeaderProps {
  exchange: string;
  base: string;
  quote: string;
  /** The pair's running bots; undefined until they have loaded. */
  runningExchangeBots: readonly ExchangeOrder[] | undefined;
}

export const ExchangeBotHeader = ({
  exchange,
  base,
  quote,
  runningExchangeBots,
}: ExchangeBotHeaderProps) => {
  const str = useStr();
  const styles = useStyle(createBotStyles);
  const selected = useTradeSelectedInfo();
  const { keyInfos } = useKeyInfoList();
  const openHistory = useOrderHistory(base, quote);
  // An empty array is truthy, so a loaded list without bots shows "(0)", while a list still
  // loading shows no count.
  const count = runningExchangeBots ? `(${runningExchangeBots.length})` : '';

  const open = () => {
    // A selected key of this exchange is kept by passing undefined. Otherwise the first bot's key
    // is used. Without any bot that is undefined too, and the history opens with the selection
    // unchanged.
    const isSelected = selected?.keyInfo.exchange === exchange;
    openHistory(HistoryTab.bots, isSelected ? undefined : runningExchangeBots?.[0]?.key_id);
  };

  // Without a selected key or any stored key, the title gets no callback and so has no history
  // button.
  return (
    <View>
      <TradeTitle
        title={str('trade_bot_title') + count}
        openHistory={selected && keyInfos.length > 0 ? open : undefined}
      />
      <View style={styles.header}>
        <Text style={[styles.faint, styles.first]}>{str('my_bots')}</Text>
        <Text style={[styles.faint, styles.figure]}>
          {`${str('trade_investment')}/${str('txs')}`}
        </Text>
        <Text style={[styles.faint, styles.figure]}>{str('grid_total_profit_pro')}</Text>
      </View>
    </View>
  );
};
