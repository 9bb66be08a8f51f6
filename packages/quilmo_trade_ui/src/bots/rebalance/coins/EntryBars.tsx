import type { SRCoinEntry } from '@kestrelvane/trade_processors';
import { FractionBars } from './FractionBars';

/** The coins of a form with their percentages. */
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
