/** Of the letters and then of the digits, over and over. */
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

const SIGNS = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789';

/** The colour and the letter that stand for a user without a picture. */
export function circleTitle(account = ''): readonly [color: string, letter: string] {
  const letter = /[a-z\d]/i.exec(account)?.[0].toUpperCase();
  const place = letter ? SIGNS.indexOf(letter) : 0;
  const [first = ''] = account;
  return [PALETTE[place % PALETTE.length] ?? '', letter ?? first];
}
