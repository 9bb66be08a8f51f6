/*
 * Draws the sample bots on the cards that bot lists use, with a price that moves every second. The
 * price lives in `CardList`, which makes one ticker of it and hands it to all cards, so they move
 * together. The trade API is a fake with two answers of its own, so the balance chart and the
 * symbol status have data without a service. How cards look is kept in the shared
 * `BotFilterProvider`, set once from the address and then by the buttons at the top.
 */
import {
  BotFilterProvider,
  OrderCardMode,
  type OrderCardProps,
  OrderPairType,
  PButton,
  TwapOrderCard,
  useInterval,
} from '@kestrelvane/quilmo_trade_ui';
import { botCards } from '@kestrelvane/quilmo_trade_ui/src/bots/botCards';
import {
  type BotType,
  createFakeAPI,
  type ExchangeOrder,
  SymbolStatus,
  type Ticker,
} from '@kestrelvane/trade_lib';
import { type ComponentType, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { delay, of } from 'rxjs';
import { gridBots } from '../cards/gridBots';
import { plainBots } from '../cards/plainBots';
import { Specimen, Specimens } from '../Specimens';

/**
 * In seconds, to match `time_block` below, and not in milliseconds.
 */
const DAY = 24 * 60 * 60;
const START_PRICE = 26543.21;

const balances = [1250.75, 1262.1, 1258.4, 1241.9, 1255.3, 1275.2, 1268.8];

/** A trade API that calls no service: it returns an invented balance history for every bot. */
const tradeApi = Object.assign(createFakeAPI('quilmo.v2'), {
  // Places the seven balances six hours apart, oldest first: the first lies 7 * 6 = 42 hours back
  // and the last 6 hours. The remainder of 11 makes the transactions go up and down: 0, 5, 10, 4,
  // 9, 3, 8. The delay leaves time to see a card that still waits for its history.
  queryGridProBalanceSequence: () =>
    of({
      period_type: 7 as const,
      previous_history_trx: 54,
      sequence: balances.map((balance, index) => ({
        time_block: Math.floor(Date.now() / 1000) - (balances.length - index) * (DAY / 4),
        profit: String(index),
        balance: String(balance),
        transactions: String((index * 5) % 11),
        investment: '1250.75',
      })),
    }).pipe(delay(300)),
  querySymbolStatus: () =>
    of({ base: 'BTC', baseDisplay: 'BTC', quote: 'USDT', status: SymbolStatus.normal }),
});

/**
 * Only `latest` moves. The price of 24 hours ago stays at the start price, so the change in
 * percent begins at zero and follows the random steps.
 */
const tickerAt = (latest: number): Ticker => ({
  exchange: 'quilmo.v2',
  symbol: 'BTC/USDT',
  base: 'BTC',
  quote: 'USDT',
  latest,
  prev24HPrice: START_PRICE,
  high: START_PRICE,
  low: START_PRICE,
  baseVol: 0,
  quoteVol: 0,
});

/**
 * Gives ETH a price that moves along with BTC, at a sixteenth of it: 26543.21 / 16 is about
 * 1658.95.
 */
const basesOf = (ticker: Ticker): Ticker[] => [
  ticker,
  { ...ticker, symbol: 'ETH/USDT', base: 'ETH', latest: ticker.latest / 16 },
];

/**
 * Answers after two seconds, long enough to see how a card looks while its action runs.
 */
const succeedLater = () => of(true).pipe(delay(2000));

/**
 * The page's address chooses how cards look: `&price=none` shows them before the first price
 * arrives, `&mode=nanoMode` shows short cards.
 */
const query = new URLSearchParams(location.search);
/**
 * Any other value, or none at all, leaves the price on.
 */
const hasPrice = query.get('price') !== 'none';
const modes = Object.values(OrderCardMode);

const setCardMode = (cardMode?: OrderCardMode) =>
  BotFilterProvider.shared.setBotFilterInfo({
    cardMode,
    orderPairType: OrderPairType.all,
    orderType: 'all',
  });
// Runs while the module loads, before a card is drawn. A mode that is missing or unknown falls
// back to the full one.
setCardMode(modes.find((mode) => mode === query.get('mode')) ?? OrderCardMode.fullMode);

interface BotCardProps {
  bot: ExchangeOrder;
  ticker?: Ticker;
  /** The card to show instead of the one that bot lists show for this type of bot. */
  card?: ComponentType<OrderCardProps>;
}

const BotCard = ({ bot, ticker, card }: BotCardProps) => {
  // The name starts with a capital because JSX would take a small letter for a built-in element.
  // If `botCards` has no card for the type, the result is undefined and nothing is drawn.
  const Card = card ?? botCards[bot.orderType as BotType];
  return (
    Card && (
      <Card
        exchangeOrder={bot}
        ticker={ticker}
        swapTicker={ticker}
        basesTicker={ticker && basesOf(ticker)}
        isFocused
        visibleItem={[bot]}
        tradeApi={tradeApi}
        title="Grid"
        takeProfit={succeedLater}
        onOrderCancel={() => {}}
        onOrderDetail={() => {}}
        onOrderShare={() => {}}
        onDeleteRetryOrder={succeedLater}
        onRecoverRetryOrder={succeedLater}
      />
    )
  );
};

const CardList = ({ bots }: { bots: readonly ExchangeOrder[] }) => {
  const [price, setPrice] = useState(START_PRICE);
  // Moves the price by up to 10 either way, in steps of 0.01: a random 0.75 gives 1500 - 1000 =
  // 500, and so 5.00. The updater gets the last price, so it doesn't depend on the value of an
  // older render.
  useInterval(() => setPrice((last) => last + Math.round(Math.random() * 2000 - 1000) / 100), 1000);
  // Without a price the cards get no ticker at all, though the interval goes on and renders them
  // again each second.
  const ticker = hasPrice ? tickerAt(price) : undefined;
  return (
    <Specimens>
      <View style={styles.modes}>
        {modes.map((mode) => (
          <PButton key={mode} text={mode} onPress={() => setCardMode(mode)} />
        ))}
      </View>
      {bots.map((bot) => (
        <View key={bot.id} style={styles.wide}>
          <Specimen name={bot.id}>
            <BotCard bot={bot} ticker={ticker} />
          </Specimen>
        </View>
      ))}
      {bots
        .filter((bot) => bot.exchangeTWAPOrder)
        .map((bot) => (
          <View key={bot.id} style={styles.wide}>
            <Specimen name={`${bot.id}, on a card without actions`}>
              <BotCard bot={bot} ticker={ticker} card={TwapOrderCard} />
            </Specimen>
          </View>
        ))}
    </Specimens>
  );
};

/**
 * Both pages share the list and differ in their bots. The second group in the list, cards without
 * actions, appears only where bots have TWAP data.
 */
export const GridCardParts = () => <CardList bots={gridBots} />;
export const PlainCardParts = () => <CardList bots={plainBots} />;

const styles = StyleSheet.create({
  modes: { flexDirection: 'row', gap: 8 },
  // Removes the margins of the page, because cards have their own.
  wide: { marginHorizontal: -16 },
});
