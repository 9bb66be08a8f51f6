import { isNumber, isRecord, isRecordWith, isTextOrAbsent } from '@kestrelvane/trade_lib';

interface TimeWindow {
  /** Date-time texts; without one the entry is not bounded on that side. */
  start?: string;
  end?: string;
}

/** The promotion dialog over the main page. */
export interface ActivePromotion extends TimeWindow {
  /** 2 opens the address outside the app; anything else in the in-app web page. */
  type?: number;
  url: string;
  img: string;
}

/** The one-line banner above the watchlist. */
export interface WatchlistTopBarAd extends TimeWindow {
  /** Names the flag that remembers that the user closed this banner. */
  id: string;
  title: string;
  url: string;
  icon?: { name: string; name_dark?: string; width?: number; height?: number };
}

/** Entries by locale; "default" serves every locale without one. */
type ByLocale<Entry> = Partial<Record<string, Entry>>;

export interface AdConfig {
  version: number;
  active?: ByLocale<ActivePromotion>;
  watchlist_top_bar?: ByLocale<WatchlistTopBarAd>;
}

export const isAdConfig = isRecordWith<AdConfig>({ version: isNumber });

function isInsideWindow({ start = '', end = '' }: TimeWindow): boolean {
  const now = Date.now();
  // An unreadable date compares as neither after nor before, and so sets no bound.
  return !(Date.parse(start) > now) && !(Date.parse(end) < now);
}

/**
 * An entry of the locale that is out of its time hides the default one too. The named members are
 * drawn and opened as they stand: a file that has something else there has no entry.
 */
function pickEntry<Entry extends TimeWindow>(
  entries: ByLocale<Entry> | undefined,
  locale: string,
  texts: readonly (keyof Entry)[],
): Entry | undefined {
  const entry = entries?.[locale] ?? entries?.default;
  return isRecord(entry) &&
    texts.every((name) => isTextOrAbsent(entry[name])) &&
    isInsideWindow(entry)
    ? entry
    : undefined;
}

export const getActive = (config: AdConfig, locale: string) =>
  pickEntry(config.active, locale, ['url', 'img']);

export const getWatchlistTopBarAd = (config: AdConfig, locale: string) =>
  pickEntry(config.watchlist_top_bar, locale, ['id', 'title', 'url']);
