/** Measures the smallest letter that the browser draws, in CSS pixels. */
function measureSmallestLetter(): number {
  const letter = document.createElement('span');
  letter.textContent = 'x';
  Object.assign(letter.style, { position: 'absolute', fontSize: '1px', lineHeight: '1' });
  document.body.append(letter);
  const { offsetHeight } = letter;
  letter.remove();
  return offsetHeight;
}

const smallest = measureSmallestLetter();

/**
 * The minimum font size from the browser's settings: smaller letters are drawn in this size. 0 if
 * the user has set none.
 */
export const minFontSize = smallest > 1 ? smallest : 0;
