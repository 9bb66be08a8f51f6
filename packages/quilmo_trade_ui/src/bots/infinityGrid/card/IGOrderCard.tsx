/*
 * Draws the card of one infinity grid bot: header and cover, investment and profit, a block of
 * details, and the action buttons. The order and its profit arrive as props, since the view is
 * exported only inside `orderProfitWrapped`. The order's state decides the cover, and the card
 * mode together with `isRunning` decides whether the details appear.
 */
import { ExchangeOrderStatus, NumberCommonUtils, OrderInnerStatus } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useBotFilterInfo } from '../../card/cardLayout';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import { BotCardFrame, CardActions } from '../../cardFrame/BotCardFrame';
import { CardEndRow, CardFigure, CardPrice, CardRow } from '../../cardFrame/CardRow';
import { CardSummary } from '../../cardFrame/CardSummary';
import { GridProfitInfo } from '../../gridKit/card/GridProfitInfo';
import { OrderCardMode } from '../../types/orderCardEnums';

const { toNormalPrice } = NumberCommonUtils;

/**
 * Returns a message id, not a translated text. Only the first opening step counts as being
 * created: a submitted bot at `prepare` gets the creation title, but at `openPosition` it gets
 * undefined.
 */
const coverTitle = ({ state, innerStatus }: WrappedCardProps['exchangeOrder']) => {
  if (state === ExchangeOrderStatus.canceling) return 'trade_canceling_loading_title';
  const isCreated =
    state === ExchangeOrderStatus.submitted && innerStatus === OrderInnerStatus.prepare;
  return isCreated ? 'grid_trade_create_loading_title' : undefined;
};

const IgOrderCardView = (card: WrappedCardProps) => {
  const $st = useStr();
  // In nano mode a running bot's card leaves out the details. A bot that isn't running shows them
  // in every mode.
  const { cardMode } = useBotFilterInfo();
  const { exchangeOrder: order, totalProfit, totalProfitPercent } = card;
  const quote = order.quote.toUpperCase();
  // Without an `exchangeIGOrder`, the empty object makes all three fields undefined instead of
  // throwing. The transaction count then appears as `UNKNOWN_FIGURE`, as does a count of 0.
  const { totalInvest, low, transactionAmount } = order.exchangeIGOrder ?? {};
  return (
    <BotCardFrame card={card} header={{ quote }} cover={coverTitle(order)}>
      <CardSummary
        left={{ title: $st('grid_invest_pro'), unit: quote, value: toNormalPrice(totalInvest) }}
        right={{ title: $st('grid_total_profit_pro'), unit: quote }}
        totalProfit={totalProfit}
        totalProfitPercent={totalProfitPercent}
      />
      {(!order.isRunning || cardMode !== OrderCardMode.nanoMode) && (
        <>
          <GridProfitInfo card={card} profitCoin={quote} />
          <CardRow>
            <CardPrice title={$st('grid_current_price')} />
            <CardFigure
              title={$st('grid_low_price', { quote: '' })}
              value={toNormalPrice(low)}
              unit={quote}
            />
            <CardFigure
              title={$st('grid_transaction')}
              value={transactionAmount ? String(transactionAmount) : UNKNOWN_FIGURE}
              isAtEnd
            />
          </CardRow>
          <CardEndRow />
        </>
      )}
      <CardActions onDetailClick={card.onOrderDetail} onShareClick={card.onOrderShare} />
    </BotCardFrame>
  );
};

export const IGOrderCard = orderProfitWrapped(IgOrderCardView);
