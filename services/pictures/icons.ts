import { file } from '../core/reply';
import type { Services } from '../core/services';
import { drawPicture } from './drawPicture';
import { distanceToWord, linesOf } from './letters';

const SIZE = 72;
const MIDDLE = SIZE / 2;
/** The size of a column and a row in the grid on which letters are drawn, in pixels. */
const UNIT = 2.7;
const STROKE = 3.2;
const WHITE = [255, 255, 255] as const;
const drawn = new Map<string, Buffer>();

/** Returns the colour of a hue as RGB. White letters can be read on each of these colours. */
function colourOf(hue: number) {
  const channel = (turn: number) => {
    const position = (turn + hue / 30) % 12;
    return 255 * (0.44 - 0.26 * Math.max(-1, Math.min(position - 3, 9 - position, 1)));
  };
  return [channel(0), channel(8), channel(4)] as const;
}

/**
 * Draws an icon: a disc with the first three letters of the name. Its colour depends on the name,
 * too.
 */
function drawIcon(name: string): Buffer {
  const hue = [...name].reduce((sum, sign) => (sum * 31 + sign.charCodeAt(0)) % 360, 7);
  const lines = linesOf(name.slice(0, 3), UNIT);
  return drawPicture(SIZE, [
    { colour: colourOf(hue), distance: (x, y) => Math.hypot(x - MIDDLE, y - MIDDLE) - MIDDLE },
    {
      colour: WHITE,
      distance: (x, y) => distanceToWord(lines, x - MIDDLE, y - MIDDLE) - STROKE / 2,
    },
  ]);
}

/** Returns an icon for any file name, such as that of a coin or an exchange. */
export function drawnPicture(fileName: string) {
  const name = fileName.replace(/(_\dx)?\.\w+$/, '').slice(0, 40);
  const picture = drawn.get(name) ?? drawIcon(name);
  drawn.set(name, picture);
  return file('image/png', picture, { 'Cache-Control': 'public, max-age=86400' });
}

export function icons({ router }: Services): void {
  const rules = { access: 'open', commonParameters: false } as const;
  router.get('iconHost', '/coin/:file', rules, (call) => drawnPicture(call.parameter('file')));
  router.get('iconHost', '/exchange/:file', rules, (call) => drawnPicture(call.parameter('file')));
}
