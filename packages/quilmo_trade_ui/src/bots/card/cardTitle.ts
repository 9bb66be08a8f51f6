import {
  ExchangeOrderType,
  GRID_TREND,
  type SmartRebalanceSubType,
  SmartTradeType,
} from '@kestrelvane/trade_lib';
import { type Str, useStr } from '@kestrelvane/ui_base';
import { createContext, useContext } from 'react';
import { getOrderTypeDesc } from '../types/orderTexts';

export interface TitleParts {
  baseDisplay?: string;
  quote?: string;
  orderType: ExchangeOrderType;
  trend?: GRID_TREND;
  subType?: SmartTradeType | SmartRebalanceSubType;
}

/** The title of a bot's card, such as "BTC/USDT Grid Trading". */
export const cardTitle = (
  { baseDisplay = '', quote = '', orderType, trend, subType }: TitleParts,
  $st: Str,
): string => {
  // For baskets and smart trades, `baseDisplay` is the complete title of the card.
  if (orderType === ExchangeOrderType.SR || subType === SmartTradeType.smart_trade) {
    return baseDisplay;
  }
  const name =
    orderType === ExchangeOrderType.gridFuture
      ? $st(trend === GRID_TREND.long ? 'grid_future_long' : 'grid_future_short', {
          coin: baseDisplay,
        })
      : getOrderTypeDesc(orderType, $st);
  return `${baseDisplay}/${quote} ${name}`;
};

/** The title of the card that contains the calling component. */
export const CardTitleContext = createContext<string | undefined>(undefined);

/**
 * The label of the stop button on a card. It names the bot, because screen readers can reach the
 * button without reading the card's title: "Stop: BTC/USDT Grid Trading".
 */
export const useStopLabel = (): string => {
  const stop = useStr()('grid_pro_stop');
  const title = useContext(CardTitleContext);
  return title ? `${stop}: ${title}` : stop;
};
