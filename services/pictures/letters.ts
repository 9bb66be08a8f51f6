/**
 * The lines of capitals and digits, on a grid of 5 by 7 points. "46" is the point in column 4 and
 * row 6; a comma ends a line.
 */
const strokes: Readonly<Record<string, string>> = {
  A: '06 20 46,14 34',
  B: '03 00 30 41 42 33 03 06 36 45 44 33',
  C: '41 30 10 01 05 16 36 45',
  D: '00 06 26 44 42 20 00',
  E: '40 00 06 46,03 33',
  F: '40 00 06,03 33',
  G: '41 30 10 01 05 16 36 45 43 23',
  H: '00 06,40 46,03 43',
  I: '10 30,20 26,16 36',
  J: '40 45 36 16 05',
  K: '00 06,40 03 46',
  L: '00 06 46',
  M: '06 00 23 40 46',
  N: '06 00 46 40',
  O: '10 30 41 45 36 16 05 01 10',
  P: '06 00 30 41 42 33 03',
  Q: '10 30 41 45 36 16 05 01 10,24 46',
  R: '06 00 30 41 42 33 03,23 46',
  S: '41 30 10 01 02 13 33 44 45 36 16 05',
  T: '00 40,20 26',
  U: '00 05 16 36 45 40',
  V: '00 26 40',
  W: '00 16 23 36 40',
  X: '00 46,40 06',
  Y: '00 23 40,23 26',
  Z: '00 40 06 46',
  0: '10 30 41 45 36 16 05 01 10',
  1: '11 20 26,16 36',
  2: '01 10 30 41 42 06 46',
  3: '00 40 23 33 44 45 36 16 05',
  4: '36 30 04 44',
  5: '40 00 03 33 44 45 36 16 05',
  6: '30 10 01 05 16 36 45 44 33 13 04',
  7: '00 40 16',
  8: '13 02 01 10 30 41 42 33 13 04 05 16 36 45 44 33',
  9: '16 36 45 41 30 10 01 02 13 33 42',
};

const WIDTH = 4;
const HEIGHT = 6;
/** The number of columns from the start of one letter to the start of the next. */
const LETTER_STEP = WIDTH + 2;

type Line = readonly [x1: number, y1: number, x2: number, y2: number];

/**
 * Returns the lines of a word, centred on the point 0, 0. `unit` is the width of a column and the
 * height of a row.
 */
export function linesOf(word: string, unit: number): Line[] {
  const letters = [...word.toUpperCase()].flatMap((letter) => strokes[letter] ?? []);
  const left = ((letters.length - 1) * LETTER_STEP + WIDTH) / 2;
  return letters.flatMap((letter, index) =>
    letter.split(',').flatMap((stroke) => {
      const points = stroke.split(' ').map((point) => ({
        x: (Number(point[0]) + index * LETTER_STEP - left) * unit,
        y: (Number(point[1]) - HEIGHT / 2) * unit,
      }));
      return points
        .slice(1)
        .map(
          ({ x, y }, previous): Line => [points[previous]?.x ?? x, points[previous]?.y ?? y, x, y],
        );
    }),
  );
}

function distanceToLine([x1, y1, x2, y2]: Line, x: number, y: number): number {
  const length = (x2 - x1) ** 2 + (y2 - y1) ** 2;
  const along = length && ((x - x1) * (x2 - x1) + (y - y1) * (y2 - y1)) / length;
  const fraction = Math.min(Math.max(along, 0), 1);
  return Math.hypot(x - x1 - fraction * (x2 - x1), y - y1 - fraction * (y2 - y1));
}

export const distanceToWord = (lines: readonly Line[], x: number, y: number): number =>
  lines.reduce(
    (nearest, line) => Math.min(nearest, distanceToLine(line, x, y)),
    Number.POSITIVE_INFINITY,
  );
