/*
 * Answers requests for web pages with a small HTML page that names the wanted address. Both routes
 * end in `placeholder`, which derives a title from the address and escapes both texts for the
 * markup.
 */
import { escapeHtml, file } from './core/reply';
import type { Services } from './core/services';

/**
 * Creates a page title from an address: "https://help.test/en/create-api-key/kucoin" becomes
 * "Create api key, kucoin".
 */
function titleOf(address: string): string {
  // The base matters for relative addresses such as "/invitation", on which `new URL` would throw
  // without it.
  const { hostname, pathname } = new URL(address, 'http://website');
  const words = pathname.split('/').filter((part) => part.length > 2);
  const title = (words.join(', ') || hostname.replace(/\..*/, '')).replaceAll('-', ' ');
  return title.charAt(0).toUpperCase() + title.slice(1);
}

/**
 * The policy blocks scripts and external resources; the page's own style block needs the exception
 * for inline styles.
 */
const placeholder = (address: string) =>
  file(
    'text/html; charset=utf-8',
    `<!doctype html><html lang="en"><meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${escapeHtml(titleOf(address))}</title>
<style>body{margin:32px 16px;font:16px/1.5 system-ui,sans-serif;color:#292c33;overflow-wrap:anywhere}
h1{font-size:24px}</style>
<h1>${escapeHtml(titleOf(address))}</h1>
<p>The operator's website has this page at</p><p><b>${escapeHtml(address)}</b></p>
<p>The local services only hold its place.</p></html>`,
    { 'Content-Security-Policy': "default-src 'none'; style-src 'unsafe-inline'" },
  );

/**
 * Serves placeholders for the operator's web pages: help, tutorials, invitations, the community.
 */
export function website({ router }: Services): void {
  const open = { access: 'open', commonParameters: false } as const;
  router.get('webHost', '/page', open, ({ query }) => placeholder(query.get('address') ?? '/'));
  router.get('webHost', '/invite/:user', open, () => placeholder('/invitation'));
}
