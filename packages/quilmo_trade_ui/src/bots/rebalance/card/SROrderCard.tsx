/*
 * Builds the card of a basket bot from its order and the prices of its coins. BasketCard collects
 * the figures as a list of cells, and FigureCells lays them out and tells each cell how to align,
 * since that depends on its final position. The cells for coin prices and the next rebalance read
 * the order from the card context, while BasketCard gets it as a prop. A basket that still waits
 * for trigger prices shows a tip about them in place of the rebalance figures.
 */
import {
  decimalText,
  ExchangeID,
  getTradeDependencyInstance,
  NumberCommonUtils,
  type SmartRebalanceCoin,
  type SmartRebalanceOrder,
  SmartRebalanceSubType,
} from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import type { ReactElement } from 'react';
import { type FlexAlignType, StyleSheet, View } from 'react-native';
import { isQuilmoProduct } from '../../../kit/host/isQuilmoProduct';
import { GridProLineChart } from '../../card/balanceLine/GridProLineChart';
import { useNow } from '../../card/cardClock';
import { COLUMN, COLUMNS } from '../../card/cardColumns';
import { useSROrderLayoutInfo } from '../../card/cardLayout';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { exactFigure } from '../../card/exactFigure';
import { figureSize } from '../../card/figureSize';
import { OrderCardItem } from '../../card/OrderCardItem';
import { OrderCardPriceItem } from '../../card/OrderCardPriceItem';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import TradeConfig from '../../card/TradeConfig';
import { BotCardFrame, CardActions } from '../../cardFrame/BotCardFrame';
import { useCard } from '../../cardFrame/CardContext';
import { CardEndRow } from '../../cardFrame/CardRow';
import { CardSummary } from '../../cardFrame/CardSummary';
import { SRActionSheet } from '../rebalanceSheets';
import { awaitedCoins, basketName, nextRebalanceText, pricedCoins } from './basketTexts';
import { SROrderProgressView } from './SROrderProgressView';
import { TriggerTip } from './TriggerTip';

/**
 * Bots that were created before this time have no balance history, so their cards show no chart.
 */
const BALANCE_HISTORY_START = Date.UTC(2021, 4, 28, 10);

/**
 * FigureCells sets this value, and the cells hand it on unchanged to the item that they render.
 */
interface Alignment {
  alignItemsValue: FlexAlignType;
}

/**
 * Shows the price of one coin in the quote currency of the basket. Without a matching ticker,
 * tickerLatest is undefined and the item gets no price.
 */
const CoinPrice = ({ coin, ...alignment }: Alignment & { coin: SmartRebalanceCoin }) => {
  const $st = useStr();
  const { exchangeOrder, basesTicker = [], onSymbolKLine } = useCard();
  const { exchange, quote, isRunning } = exchangeOrder;
  // Both currencies have to match, because a list of tickers can hold the same coin against
  // several quotes.
  const ticker = basesTicker.find(({ base, quote: unit }) => base === coin.base && unit === quote);
  const openChart = () => {
    // The fallback exchange serves only this lookup; onSymbolKLine gets the exchange of the order
    // as it is, even when it is missing. The symbol is undefined when the pair isn't found, and
    // the coin and the quote are passed on in any case.
    const symbols = getTradeDependencyInstance().getMarketSymbol(exchange ?? ExchangeID.QUILMOV2);
    const symbol = symbols.find((pair) => pair.base === coin.base && pair.quote === quote);
    onSymbolKLine?.(exchange, coin.base, quote, symbol);
  };
  return (
    <OrderCardPriceItem
      title={`${coin.baseDisplay} ${$st('grid_current_price_pro')}`}
      badgeTitle={quote}
      tickerLatest={ticker && decimalText(exactFigure(ticker.latest))}
      isRunning={isRunning}
      // Only the operator's other apps have a chart for each coin of a basket.
      onGotoKline={isQuilmoProduct() ? openChart : undefined}
      {...alignment}
    />
  );
};

/**
 * Reads the clock in a component of its own, since BasketCard itself needs no current time. A bot
 * that doesn't run has no next rebalance and shows the placeholder.
 */
const NextRebalance = ({ bot, ...alignment }: Alignment & { bot: SmartRebalanceOrder }) => {
  const $st = useStr();
  const now = useNow();
  const { isRunning } = useCard().exchangeOrder;
  const next = isRunning ? nextRebalanceText(bot, now, $st) : UNKNOWN_FIGURE;
  return (
    <OrderCardItem
      title={$st('sr_next_rebalance_time')}
      value={next}
      isRunning={isRunning}
      valueSize={figureSize(next, COLUMN, 14)}
      {...alignment}
    />
  );
};

/**
 * A figure whose alignment isn't known yet. The name serves as the React key, so it has to be
 * unique within the card: the coins use their base, and the two other cells use fixed names.
 */
interface Cell {
  name: string;
  render: (alignment: Alignment) => ReactElement;
}

/**
 * With COLUMNS at 3, the cells with the indexes 2, 5 and 8 end at the right edge. With 2 columns
 * the remainder is never 2, so all cells start at the left.
 */
const FigureCells = ({ cells }: { cells: readonly Cell[] }) => (
  <View style={styles.cells}>
    {cells.map(({ name, render }, index) => (
      <View key={name} style={styles.cell}>
        {/* Only a third column ends at the right edge. */}
        {render({ alignItemsValue: index % COLUMNS === 2 ? 'flex-end' : 'flex-start' })}
      </View>
    ))}
  </View>
);

const BasketCard = (card: WrappedCardProps) => {
  const $st = useStr();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { exchangeOrder: order, tradeApi, tradeBalanceObserve } = card;
  const { quote, isRunning, timestamp, closeTimestamp, exchangeSROrder: bot } = order;
  const { lineChartShow, paramShow } = useSROrderLayoutInfo(
    isRunning,
    TradeConfig.checkOrderOpeningOrClosing(order.innerStatus),
  );
  // The hooks above have to run in each render, so this exit can't move up. An order without
  // basket data shows no card.
  if (!bot) return null;

  const isWaiting = bot.isConditionAndNotTriggered;
  // The list can be empty although the bot waits, namely when awaitedCoins finds no coin to wait
  // for. The tip and the rebalance cells depend on this list, but the header and the buttons
  // depend on isWaiting.
  const awaited = isWaiting ? awaitedCoins(bot) : [];
  const cells: Cell[] = pricedCoins(order).map((coin) => ({
    name: coin.base,
    render: (alignment) => <CoinPrice coin={coin} {...alignment} />,
  }));
  // The rebalance figures come after the coins: three priced coins, for instance, take the indexes
  // 0 to 2, and these two cells 3 and 4.
  if (awaited.length === 0) {
    cells.push(
      {
        name: 'rebalances',
        render: (alignment) => (
          <OrderCardItem
            title={$st('sr_transaction')}
            value={String(bot.rebalanceRecordCount)}
            isRunning={isRunning}
            {...alignment}
          />
        ),
      },
      { name: 'next rebalance', render: (alignment) => <NextRebalance bot={bot} {...alignment} /> },
    );
  }

  // The header gets an empty quote because basketName already supplies the whole name, and a
  // trigger time of 0 or null becomes undefined. The chart needs both the permission of the layout
  // and a creation time after the start of the balance history; a bot created at exactly that time
  // gets none. Without a tradeApi there is no sheet with more actions. The total profit comes from
  // the card's props, so it is the figure that the wrapper supplies.
  return (
    <BotCardFrame
      card={card}
      tip={awaited.length > 0 && <TriggerTip coins={awaited} quote={quote} />}
      header={{
        baseDisplay: basketName(order, $st),
        quote: '',
        subType: bot.subType ?? SmartRebalanceSubType.double_coins,
        isConditionAndNotTriggered: isWaiting,
        triggerTime: bot.triggerTime || undefined,
      }}
    >
      <CardSummary
        left={{
          title: $st('grid_invest_pro'),
          unit: quote,
          value: NumberCommonUtils.getFormatValueString(exactFigure(bot.totalInvest), 4),
        }}
        right={{ title: $st('grid_total_profit_pro'), unit: quote }}
      />
      {paramShow && <FigureCells cells={cells} />}
      <CardEndRow />
      {lineChartShow && timestamp > BALANCE_HISTORY_START && (
        <GridProLineChart
          orderType={order.orderType}
          orderId={order.id}
          isRunning={isRunning}
          earnCoin={quote}
          trx_24h={0}
          trx_history={bot.rebalanceRecordCount}
          timestamp={timestamp}
          closeTimestamp={closeTimestamp}
          totalCost={bot.totalInvest}
          totalProfit={card.totalProfit}
          tradeApi={tradeApi}
        />
      )}
      <CardActions
        onDetailClick={card.onOrderDetail}
        onShareClick={card.onOrderShare}
        notTriggeredGrid={isWaiting}
        moreActions={
          tradeApi && (
            <SRActionSheet
              order={order}
              tradeApi={tradeApi}
              tradeBalanceObserve={tradeBalanceObserve}
              isPriced={card.isPriced}
              navigation={navigation}
            />
          )
        }
      />
      <SROrderProgressView order={order} />
    </BotCardFrame>
  );
};

/**
 * The negative margin of the row cancels the outer padding of the cells, so the first and last
 * columns line up with the rest of the card while neighbours stay 6 apart. React Native counts
 * padding as part of the width, so COLUMNS cells still fit in a row. Change the two values of 3
 * together.
 */
const styles = StyleSheet.create({
  cells: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    rowGap: 16,
    marginTop: 16,
    marginHorizontal: -3,
  },
  cell: { width: `${100 / COLUMNS}%`, paddingHorizontal: 3 },
});

/** The card of a rebalancing bot, which holds a basket of coins at fixed percentages. */
export const SROrderCard = orderProfitWrapped(BasketCard);
