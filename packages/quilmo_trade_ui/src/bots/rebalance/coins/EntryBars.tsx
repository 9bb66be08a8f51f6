/*
 * Draws basket entries as percentage bars; an entry without a symbol gets "--" as its name.
 */
import type { SRCoinEntry } from '@kestrelvane/trade_processors';
import { FractionBars } from './FractionBars';

export const EntryBars = ({ coins }: { coins: readonly SRCoinEntry[] }) => (
  <FractionBars
    coins={coins.map(({ symbol, percent }) => ({
      base: symbol?.base ?? '',
      name: symbol?.baseDisplay ?? '--',
      isLeverage: symbol?.isLeverage ?? false,
      percent,
    }))}
  />
);
