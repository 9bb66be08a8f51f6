import {
  type ArbitrageOrder,
  type DecimalInput,
  NumberCommonUtils,
  OrderInnerStatus,
  unsignedPercent,
} from '@kestrelvane/trade_lib';
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { type ComponentProps, type ComponentType, useState } from 'react';
import { View } from 'react-native';
import klineOnDark from '../../../resource/images/icon/order_Kline3_black_kv.png';
import klineOnLight from '../../../resource/images/icon/order_Kline3_white_kv.png';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import { exactFigure } from '../../card/exactFigure';
import { LiquidateTipContainer } from '../../card/LiquidateTipContainer';
import { OrderCardItem } from '../../card/OrderCardItem';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { BotCardFrame, CardActions } from '../../cardFrame/BotCardFrame';
import { CardEndRow, CardFigure, CardRow } from '../../cardFrame/CardRow';
import { CardSummary } from '../../cardFrame/CardSummary';
import { FSAActionSheet } from '../actions/FSAActionSheet';
import type { FSAOrderStatusViewProps } from './FSAOrderStatusView';
import { useArbitrageActions } from './useArbitrageActions';

interface ArbitrageCardViewProps {
  card: WrappedCardProps;
  bot: ArbitrageOrder;
  /** The rate of the next funding payment, as text. */
  fundingRate: string;
  /** Opens the chart of the bot's futures contract. Absent when the host app has no such chart. */
  onFundingPress?: () => void;
  /** The view that covers the card while the bot opens, closes or changes its position. */
  StatusView: ComponentType<FSAOrderStatusViewProps>;
  header?: ComponentProps<typeof BotCardFrame>['header'];
}

const formatMoney = (amount: DecimalInput) => NumberCommonUtils.toNormalPrice(exactFigure(amount));
const percentText = (percent: DecimalInput) => unsignedPercent(exactFigure(percent));

/**
 * The card of an arbitrage bot: the bot holds a coin, sells the coin's futures contract short and
 * earns the funding fees.
 */
export const ArbitrageCardView = ({
  card,
  bot,
  fundingRate,
  onFundingPress,
  StatusView,
  header,
}: ArbitrageCardViewProps) => {
  const $st = useStr();
  const { isLight } = useTheme();
  const [extraTipHeight, setExtraTipHeight] = useState(0);
  const onFSAOrderAction = useArbitrageActions(card);
  const { exchangeOrder: order, symbolInfo, swapSymbolInfo } = card;
  const { isRunning } = order;
  const quote = order.quote.toUpperCase();
  /**
   * Formats a figure that depends on the latest prices of both markets, or returns "--" until they
   * are known.
   */
  const formatIfPriced = (amount: number) => (card.isPriced ? formatMoney(amount) : UNKNOWN_FIGURE);
  // The earnings of a coin-margined bot are coins: without a price, their value is unknown.
  const areEarningsKnown = card.isPriced || !order.exchangeCMFSAOrder;
  const earningsText = (text: string) => (areEarningsKnown ? text : UNKNOWN_FIGURE);
  const isBusy = order.innerStatus !== OrderInnerStatus.running;
  return (
    <BotCardFrame
      card={card}
      header={header}
      tip={
        <LiquidateTipContainer
          tickerLatest={card.tickerLatest}
          order={order}
          isRunning={isRunning}
          setExtraTipHeight={setExtraTipHeight}
          imageShow
        />
      }
    >
      <CardSummary
        left={{ title: $st('grid_invest_pro'), unit: quote, value: formatMoney(bot.investment) }}
        right={{ title: $st('fsa_order_fs_profit'), unit: quote }}
        isPriced={areEarningsKnown}
      />
      <CardRow>
        <CardFigure
          title={$st('grid_pro_unrealized_profit')}
          value={formatIfPriced(card.unRealizedProfit)}
          unit={quote}
        />
        <CardFigure
          title={$st('fsa_other_fee_title')}
          value={earningsText(formatMoney(card.accumulatedFee))}
          unit={quote}
        />
        <CardFigure
          title={$st('fsa_total_profit_pro')}
          value={formatIfPriced(card.totalProfit)}
          unit={quote}
          isAtEnd
        />
      </CardRow>
      <CardRow>
        <CardFigure
          title={$st('fsa_today_year_back')}
          value={earningsText(percentText(bot.annualizedReturn_1day))}
        />
        <CardFigure
          title={$st('year_back_7')}
          value={earningsText(percentText(bot.annualizedReturn_7days))}
        />
        <CardFigure
          title={$st('fsa_history_year_back')}
          value={earningsText(percentText(bot.annualizedReturn_30days))}
          isAtEnd
        />
      </CardRow>
      {isRunning && (
        <CardRow>
          <View>
            <OrderCardItem
              title={$st('fsa_order_next_rate')}
              value={fundingRate}
              isRunning
              alignItemsValue="flex-start"
              valueWithIcon={onFundingPress && (isLight ? klineOnLight : klineOnDark)}
              onClickAction={onFundingPress}
            />
          </View>
        </CardRow>
      )}
      <CardEndRow />
      <CardActions
        onDetailClick={card.onOrderDetail}
        onShareClick={card.onOrderShare}
        onFSAOrderAction={onFSAOrderAction}
        // The actions of this menu open sheets of the host app: there is no menu if the host
        // doesn't handle them.
        moreActions={
          card.onFSAOrderAction && (
            <FSAActionSheet
              order={order}
              onFSAOrderAction={onFSAOrderAction}
              spotSymbol={symbolInfo}
              swapSymbol={swapSymbolInfo}
            />
          )
        }
      />
      {isBusy && (
        <StatusView
          order={order}
          extraTipHeight={extraTipHeight}
          fetchOrderBooks={card.fetchOrderBooks}
          tradeApi={card.tradeApi}
          futureApi={card.futureApi}
          onFSAOrderAction={onFSAOrderAction}
          onCancelClick={card.onOrderCancel}
        />
      )}
    </BotCardFrame>
  );
};
