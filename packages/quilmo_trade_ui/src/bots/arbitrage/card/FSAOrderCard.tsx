import { useFutureFundingRate } from '@kestrelvane/trade_processors';
import { UNKNOWN_FIGURE } from '../../card/cardPriced';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import { ArbitrageCardView } from './ArbitrageCardView';
import { FSAOrderStatusView } from './FSAOrderStatusView';

const ArbitrageCard = (card: WrappedCardProps) => {
  const { exchangeOrder, futureApi, isFocused, swapSymbolInfo, onSymbolKLine } = card;
  const { exchangeFSAOrder: bot, quote, isRunning } = exchangeOrder;
  const { swapExchange, swapBase = '', swapQuote = '' } = bot ?? {};
  // Stopped bots show no funding rate: don't poll one for every card of a long history.
  const funding = useFutureFundingRate(swapBase, swapQuote, futureApi, isFocused && isRunning);
  if (!bot) return null;
  return (
    <ArbitrageCardView
      card={card}
      bot={bot}
      header={{ quote: quote.toUpperCase() }}
      fundingRate={funding?.rate ?? UNKNOWN_FIGURE}
      onFundingPress={
        onSymbolKLine && (() => onSymbolKLine(swapExchange, swapBase, swapQuote, swapSymbolInfo))
      }
      StatusView={FSAOrderStatusView}
    />
  );
};

/**
 * The card of an arbitrage bot whose futures contract pays the funding fees in the quote coin, such
 * as USDT.
 */
export const FSAOrderCard = orderProfitWrapped(ArbitrageCard);
