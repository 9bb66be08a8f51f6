/**
 * Returns the app's code for a language, such as "en". Chinese has two: traditional (zh-TW) and
 * simplified (zh-CN).
 */
export function toLocale(language: string, country: string | undefined): string {
  if (language !== 'zh') return language;
  return country === 'TW' || country === 'HK' ? 'zh-TW' : 'zh-CN';
}
