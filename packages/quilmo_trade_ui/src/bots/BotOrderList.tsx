/*
 * Binds `BotList` to `botCards`, which replace any `cards` in the props.
 */
import { botCards } from './botCards';
import { BotList } from './list/BotList';
import type { BotOrderListProps } from './list/BotOrderListProps';

export const BotOrderList = (props: BotOrderListProps) => <BotList {...props} cards={botCards} />;
