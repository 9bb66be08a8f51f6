const HTML_PAGE = /^\s*<(!doctype|html|head|body)\b/i;
const MAX_TITLE_LENGTH = 100;

/**
 * Makes a server's message readable. When a gateway answers instead of the server, the message is a
 * whole HTML page: only its title is kept.
 */
export function readableText(text: string): string {
  if (!HTML_PAGE.test(text)) return text;
  const [, title = text] = /<title[^>]*>([^<]*)/i.exec(text) ?? [];
  const words = title.replace(/<[^>]*>/g, ' ').replace(/\s+/g, ' ');
  return words.trim().slice(0, MAX_TITLE_LENGTH) || 'unreadable answer';
}
