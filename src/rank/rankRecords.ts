import { isRecord } from '@kestrelvane/trade_lib';

/** A grid bot as the rank service sends it. */
export interface RankedOrder {
  id: string;
  exchange: string;
  base: string;
  quote: string;
  /** The yearly return as a fraction. */
  apr?: number;
  high: number | string;
  low: number | string;
  /** The number of the bot's grids. */
  number: number;
  grid_type: 'arithmetic' | 'geometric';
  /** When the bot was created, in seconds since 1970; absent when unknown. */
  create_timestamp?: number;
}

/** A user, and the bot that has put them on the list. */
export interface RankEntry {
  /** The user's name; null or absent if they haven't chosen one. */
  account?: string | null;
  /** The user's win rate as a fraction. */
  win_rate?: number;
  rank?: number;
  apr?: number;
  order: RankedOrder;
}

export interface HotPairEntry {
  base: string;
  quote: string;
  num: number;
  rank?: number;
  apr?: number;
  account?: string;
}

const hasPair = (value: unknown): value is { base: string; quote: string } =>
  isRecord(value) && typeof value.base === 'string' && typeof value.quote === 'string';

export const isRankEntry = (value: unknown): value is RankEntry =>
  isRecord(value) && hasPair(value.order);

export const isHotPairEntry = (value: unknown): value is HotPairEntry => hasPair(value);
