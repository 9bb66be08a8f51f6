/*
 * Adapts a coin-margined bot to the shared arbitrage card. It reads the contract from the order,
 * obtains the funding rate through a hook and passes both on with a status view that has no
 * buttons. The profit wrapper supplies the card's props.
 */
import { CM_FSA_coinToDisplay } from '@kestrelvane/trade_processors';
import type { ChartSymbol } from '../../card/OrderCardProps';
import type { WrappedCardProps } from '../../card/OrderProfitProps';
import { orderProfitWrapped } from '../../card/orderProfitWrapped';
import { ArbitrageCardView } from './ArbitrageCardView';
import { CMFSAOrderStatusView } from './CMFSAOrderStatusView';
import { useCoinMarginedRate } from './useCoinMarginedRate';

/**
 * Describes the contract for the chart: base BTC and quote USD give the symbol "BTC/USD".
 */
const contractOf = (base: string, quote: string): ChartSymbol => ({
  base,
  quote,
  symbol: `${base}/${quote}`,
  isLeverage: false,
  isSpot: false,
  baseDisplay: CM_FSA_coinToDisplay(base),
});

const CoinMarginedCard = (card: WrappedCardProps) => {
  const { exchangeOrder, isFocused, onSymbolKLine } = card;
  const { exchangeCMFSAOrder: bot, isRunning } = exchangeOrder;
  // Must stay above the return for a missing bot, because React requires the same hooks on every
  // render.
  const fundingRate = useCoinMarginedRate(exchangeOrder, isFocused && isRunning);
  if (!bot) return null;
  const { swapExchange, swapBase = '', swapQuote = '' } = bot;
  return (
    <ArbitrageCardView
      card={card}
      bot={bot}
      fundingRate={fundingRate}
      onFundingPress={
        onSymbolKLine &&
        (() => onSymbolKLine(swapExchange, swapBase, swapQuote, contractOf(swapBase, swapQuote)))
      }
      StatusView={CMFSAOrderStatusView}
    />
  );
};

/**
 * The card of a coin-margined arbitrage bot. The contract that it sells short pays the funding fees
 * in the traded coin.
 */
export const CMFSAOrderCard = orderProfitWrapped(CoinMarginedCard);
