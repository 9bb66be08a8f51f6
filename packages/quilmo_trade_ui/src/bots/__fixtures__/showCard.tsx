/*
 * Test helper that looks up the card for an order's type in botCards and mounts it inside the
 * sheet and navigation containers, with a ticker and focus filled in. The caller's props are
 * spread last, so even an explicit undefined, such as ticker: undefined, replaces a default.
 */
import type { BotType, ExchangeOrder, Ticker } from '@kestrelvane/trade_lib';
import type { MessageTable } from '@kestrelvane/ui_base';
import { NavigationContainer } from '@react-navigation/native';
import { renderInTheme } from '../../__fixtures__/renderInTheme';
import { StackBottomSheet } from '../../kit/sheets/StackBottomSheet';
import { botCards } from '../botCards';
import type { OrderCardProps } from '../card/OrderCardProps';

const ticker = { symbol: 'BTC/USDT', base: 'BTC', quote: 'USDT', latest: 26000 } as Ticker;

/** Renders a bot's card as the bot list does, at a price of 26,000 USDT. */
export const showCard = (
  order: ExchangeOrder,
  props: Partial<OrderCardProps> = {},
  messages?: MessageTable,
) => {
  const Card = botCards[order.orderType as BotType];
  // Fails with the type's name, where React would only report an undefined component.
  if (!Card) throw new Error(`${order.orderType} has no card`);
  return renderInTheme(
    <StackBottomSheet>
      <NavigationContainer>
        <Card exchangeOrder={order} isFocused visibleItem={[order]} ticker={ticker} {...props} />
      </NavigationContainer>
    </StackBottomSheet>,
    messages,
  );
};
