import { botCards } from './botCards';
import { BotList } from './list/BotList';
import type { BotOrderListProps } from './list/BotOrderListProps';

/** The list of the user's bots. Each type of bot has its own card. */
export const BotOrderList = (props: BotOrderListProps) => <BotList {...props} cards={botCards} />;
