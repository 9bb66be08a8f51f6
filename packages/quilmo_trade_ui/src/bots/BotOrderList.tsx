import { botCards } from './botCards';
import { BotList } from './list/BotList';
import type { BotOrderListProps } from './list/BotOrderListProps';

/** The user's bots, each with the card of its type. */
export const BotOrderList = (props: BotOrderListProps) => <BotList {...props} cards={botCards} />;
