import { isNumber, isRecord, isRecordWith, isTextOrAbsent } from '@kestrelvane/trade_lib';

interface TimeWindow {
  /**
   * When the advertisement is first and last shown, as date-time texts. If one is missing, there is
   * no limit on that side.
   */
  start?: string;
  end?: string;
}

/** The promotion dialog over the main page. */
export interface ActivePromotion extends TimeWindow {
  /**
   * Where a tap opens `url`: with 0, 1 or no type in the in-app web page, with 2 outside the app.
   * Other types open nothing.
   */
  type?: number;
  url?: string | null;
  img?: string | null;
}

export interface WatchlistTopBarAd extends TimeWindow {
  /** Part of the storage key that marks this banner as closed by the user. */
  id?: string | null;
  title?: string | null;
  url?: string | null;
  icon?: { name: string; name_dark?: string; width?: number; height?: number };
}

/**
 * The versions of an advertisement by locale. "default" is for every locale without a version of
 * its own.
 */
type ByLocale<Entry> = Partial<Record<string, Entry>>;

export interface AdConfig {
  version: number;
  active?: ByLocale<ActivePromotion>;
  watchlist_top_bar?: ByLocale<WatchlistTopBarAd>;
}

export const isAdConfig = isRecordWith<AdConfig>({ version: isNumber });

function isInsideWindow({ start = '', end = '' }: TimeWindow): boolean {
  const now = Date.now();
  // An invalid date sets no limit: it is NaN, so that both comparisons are false.
  const isTooEarly = now < Date.parse(start);
  const isTooLate = now > Date.parse(end);
  return !isTooEarly && !isTooLate;
}

/**
 * Returns the advertisement for a locale, or else the default one, if it may be shown at this time.
 * An expired one for the locale also hides the default one. The fields named in `texts` are shown
 * and opened without further checks, so the advertisement is ignored if one of them isn't a text.
 */
function pickEntry<Entry extends TimeWindow>(
  entries: ByLocale<Entry> | undefined,
  locale: string,
  texts: readonly (keyof Entry)[],
): Entry | undefined {
  const entry = entries?.[locale] ?? entries?.default;
  if (!isRecord(entry)) return undefined;
  const hasValidTexts = texts.every((name) => isTextOrAbsent(entry[name]));
  return hasValidTexts && isInsideWindow(entry) ? entry : undefined;
}

export const getActive = (config: AdConfig, locale: string) =>
  pickEntry(config.active, locale, ['url', 'img']);

export const getWatchlistTopBarAd = (config: AdConfig, locale: string) =>
  pickEntry(config.watchlist_top_bar, locale, ['id', 'title', 'url']);
