import { escaped, file } from './core/reply';
import type { Services } from './core/services';

/** A disc in a colour of its own with the first letters of the name. */
export function drawIcon(name: string): string {
  const hue = [...name].reduce((sum, sign) => (sum * 31 + sign.charCodeAt(0)) % 360, 7);
  const letters = escaped(name.slice(0, 3).toUpperCase());
  return `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 96 96">
<circle cx="48" cy="48" r="48" fill="hsl(${hue} 58% 44%)"/>
<text x="48" y="59" text-anchor="middle" font-family="sans-serif" font-size="32"
 font-weight="600" fill="#fff">${letters}</text></svg>`;
}

const withoutEnding = (fileName: string): string => fileName.replace(/(_\dx)?\.\w+$/, '');

/** Clients ask for PNG files; a browser goes by the content type, not by the name. */
export const drawnPicture = (fileName: string) =>
  file('image/svg+xml', drawIcon(withoutEnding(fileName)), {
    'Cache-Control': 'public, max-age=86400',
  });

export function icons({ calls }: Services): void {
  const rules = { access: 'open', commonParameters: false } as const;
  calls.get('iconHost', '/coin/:file', rules, (call) => drawnPicture(call.parameter('file')));
  calls.get('iconHost', '/exchange/:file', rules, (call) => drawnPicture(call.parameter('file')));
}
