import type { RankEntry } from './rankRecords';

const PALETTE = [
  '#FF9C8E',
  '#FFA98E',
  '#F9B889',
  '#F9CC89',
  '#F0E158',
  '#D9E82D',
  '#C7E061',
  '#A1E061',
  '#78EB8B',
  '#61E0C2',
  '#61E0E0',
  '#7AD1F7',
  '#7AC1F7',
  '#7AB3F7',
  '#9FA3FF',
  '#C293FF',
  '#DC93FF',
  '#F093F0',
  '#FF93C9',
  '#FF93AD',
  '#FF9493',
];

/**
 * The background colour of a user's circle, by the first letter or digit of their name. Some
 * characters share a colour, since the palette is smaller.
 */
const BGColors = new Map(
  Array.from('ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789', (character, index) => [
    character,
    PALETTE[index % PALETTE.length],
  ]),
);

/** Returns the colour and the letter of the circle that stands for a user without a picture. */
export function useCircleTitle(
  account: RankEntry['account'],
): readonly [color: string | undefined, letter: string] {
  const name = account ?? '';
  const letter = /[a-z\d]/i.exec(name)?.[0].toUpperCase();
  const [first = ''] = name;
  return [BGColors.get(letter ?? 'A'), letter ?? first];
}
