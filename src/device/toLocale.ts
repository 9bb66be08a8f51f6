/** The name under which the app knows a language: Chinese is written in two ways. */
export function toLocale(language: string, country: string | undefined): string {
  if (language !== 'zh') return language;
  return country === 'TW' || country === 'HK' ? 'zh-TW' : 'zh-CN';
}
