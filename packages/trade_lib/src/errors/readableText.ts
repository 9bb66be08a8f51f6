const PAGE = /^\s*<(!doctype|html|head|body)\b/i;
const MAX_TITLE_LENGTH = 100;

/**
 * A server's words as a person can read them. Where a gateway answers in its place they are a whole
 * page, of which the title says all there is to say.
 */
export function readableText(text: string): string {
  if (!PAGE.test(text)) return text;
  const [, title = text] = /<title[^>]*>([^<]*)/i.exec(text) ?? [];
  const words = title.replace(/<[^>]*>/g, ' ').replace(/\s+/g, ' ');
  return words.trim().slice(0, MAX_TITLE_LENGTH) || 'unreadable answer';
}
