/**
 * Finds faults in the visible texts of a page. This function runs in the page. `ids` are the ids of
 * all messages, `english` their English texts, `coins` the names of coins.
 */
export function examineTexts({ ids, english, coins }) {
  const known = { ids: new Set(ids), english: new Set(english), coins: new Set(coins) };
  const faults = new Map();
  const report = (kind, text) => faults.set(`${kind}\t${text}`, [kind, text]);
  /** The fixed parts of each message, without its `{values}`. */
  const phrases = Object.values(globalThis.kestrelvaneApp.messages).map((text) =>
    text
      .split(/\{\w+\}/)
      .map((part) => part.trim())
      .filter((part) => /\p{L}/u.test(part) && (part.length > 1 || part > '\u{7f}')),
  );
  /**
   * The minimum size of letters that can be read on a phone. Only a short coin symbol may be
   * smaller.
   */
  const MIN_FONT_SIZE = 8;
  const MAX_UNIT_LENGTH = 5;
  const isLetter = (char = '') => /[a-z]/i.test(char);
  /** Whether the text contains the part, but not inside a longer word of Latin letters. */
  const includesWords = (text, part) => {
    const start = text.indexOf(part);
    if (start < 0) return false;
    const [before, after] = [text[start - 1], text[start + part.length]];
    const beginsInWord = isLetter(before) && isLetter(part[0]);
    const endsInWord = isLetter(after) && isLetter(part.at(-1));
    return !beginsInWord && !endsInWord;
  };
  /** Whether the text is a message of the app. Only names of coins, users etc. may be cut off. */
  const isOwnText = (text) =>
    !known.coins.has(text) &&
    phrases.some((parts) => parts.length > 0 && parts.every((part) => includesWords(text, part)));
  const canvas = document.createElement('canvas');
  canvas.width = canvas.height = 24;
  const pen = canvas.getContext('2d', { willReadFrequently: true });

  const draw = (char, font) => {
    pen.clearRect(0, 0, 24, 24);
    pen.font = `16px ${font}`;
    pen.fillText(char, 2, 18);
    return pen.getImageData(0, 0, 24, 24).data.join();
  };
  const drawn = new Map();
  // Whether the font has no glyph for a character. No font has one for U+E9F3: a missing character
  // is drawn in the same way.
  const isMissing = (char, font) => {
    const key = char + font;
    if (!drawn.has(key)) drawn.set(key, draw(char, font) === draw('\u{e9f3}', font));
    return drawn.get(key);
  };

  const clipsOf = (element) => {
    const { overflowX, overflowY } = getComputedStyle(element);
    const clips = (overflow) => overflow === 'hidden' || overflow === 'clip';
    const scrolls = (overflow) => overflow === 'auto' || overflow === 'scroll';
    return {
      clips: [clips(overflowX), clips(overflowY)],
      scrolls: [scrolls(overflowX), scrolls(overflowY)],
    };
  };

  /**
   * Whether a part of the text is cut off. Returns `undefined` when the text isn't visible at all.
   */
  const isCut = (box, element, isWrapped) => {
    // Allow more overhang for wrapped texts: the space at the end of a line extends beyond the
    // line.
    const allowedOverhang = isWrapped ? 6 : 1.5;
    const open = [true, true];
    let cut = false;
    for (let at = element; at && at !== document.documentElement; at = at.parentElement) {
      const { clips, scrolls } = clipsOf(at);
      const frame = at.getBoundingClientRect();
      const beyond = [
        [
          box.right <= frame.left || box.left >= frame.right,
          box.right - frame.right,
          frame.left - box.left,
        ],
        [
          box.bottom <= frame.top || box.top >= frame.bottom,
          box.bottom - frame.bottom,
          frame.top - box.top,
        ],
      ];
      for (const axis of [0, 1]) {
        if (!clips[axis] && !scrolls[axis]) continue;
        const [isOutside, after, before] = beyond[axis];
        if (isOutside) return undefined;
        // Allow 6 pixels above and below: a text box has some space around its letters.
        if (open[axis] && clips[axis])
          cut ||= Math.max(after, before) > (axis ? 6 : allowedOverhang);
        if (scrolls[axis]) open[axis] = false;
      }
    }
    if (box.right <= 0 || box.left >= innerWidth) return undefined;
    return cut || (open[0] && (box.right > innerWidth + allowedOverhang || box.left < -1));
  };

  const blockOf = (element) =>
    getComputedStyle(element).display === 'inline' ? blockOf(element.parentElement) : element;

  /**
   * Whether an element hides the texts behind it. A transparent layer doesn't: it dims them on
   * purpose.
   */
  const isOpaque = (element) => {
    const [, , , alpha = 1] = getComputedStyle(element).backgroundColor.match(/[\d.]+/g) ?? [
      0, 0, 0, 0,
    ];
    return Number(alpha) > 0.4;
  };

  const isCovered = (element, x, y) => {
    for (const above of document.elementsFromPoint(x, y)) {
      if (above.contains(element)) return false;
      if (isOpaque(above)) return true;
    }
    return false;
  };

  /** Whether two texts beside each other read as one word, since there is no gap between them. */
  const isGlued = (one, other) => {
    const shared = Math.min(one.bottom, other.bottom) - Math.max(one.top, other.top);
    const height = Math.min(one.bottom - one.top, other.bottom - other.top);
    const gap = Math.max(one.left, other.left) - Math.min(one.right, other.right);
    return (
      shared > height / 2 &&
      gap > -2 &&
      gap < 3 &&
      (isOwnText(one.text) || isOwnText(other.text)) &&
      [one, other].every(
        ({ text, element, left, right, top, bottom }) =>
          /^\p{L}.+[\p{L}.]$/u.test(text) &&
          !isCovered(element, (left + right) / 2, (top + bottom) / 2),
      )
    );
  };

  const examine = () => {
    const seen = [];
    const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    while (walker.nextNode()) {
      const node = walker.currentNode;
      const element = node.parentElement;
      const text = node.data.trim();
      if (!text || /^(SCRIPT|STYLE|NOSCRIPT)$/.test(element.tagName)) continue;
      if (!element.checkVisibility({ opacityProperty: true, visibilityProperty: true })) continue;
      if (element.closest('[aria-hidden="true"]')) continue;
      // Leave out texts for screen readers, which are transparent.
      if (getComputedStyle(element).color === 'rgba(0, 0, 0, 0)') continue;
      const range = document.createRange();
      range.selectNodeContents(node);
      const box = range.getBoundingClientRect();
      if (box.width < 1 || box.height < 1) continue;
      const lines = [...range.getClientRects()];
      // Compare the heights of the lines, not their number: a single line that ends in an ellipsis
      // has two rectangles at the same height.
      const isWrapped = lines.some(({ top }) => top > lines[0].top + 1);
      const cut = isCut(box, element, isWrapped);
      if (cut === undefined) continue;

      // Look for the ellipsis at the block around the text. The element of the text itself may be
      // inline, and has no ellipsis then.
      const line = blockOf(element);
      const { right: lineEnd, width: room } = line.getBoundingClientRect();
      const hasEllipsis =
        (line.scrollWidth > line.clientWidth + 1 || (!isWrapped && box.width > room + 0.1)) &&
        getComputedStyle(line).textOverflow === 'ellipsis';
      if ((cut || hasEllipsis) && isOwnText(text)) report('cut', text);
      for (const word of text.match(/[\w.]+/g) ?? []) {
        if (/[_.]/.test(word) && known.ids.has(word)) report('raw id', text);
      }
      if (known.english.has(text) && /[a-z]{3}/.test(text)) report('English', text);
      const { fontFamily, fontSize } = getComputedStyle(element);
      const isTiny = Number.parseFloat(fontSize) < MIN_FONT_SIZE;
      if (isTiny && text.length > MAX_UNIT_LENGTH && isOwnText(text)) report('tiny', text);
      for (const char of text) {
        if (char > '\u{7f}' && isMissing(char, fontFamily))
          report('no glyph', `${char} in ${text}`);
      }
      for (const { left, right, top, bottom } of lines) {
        const air = (bottom - top) * 0.2;
        const end = hasEllipsis ? Math.min(right, lineEnd) : right;
        seen.push({ text, element, left, right: end, top: top + air, bottom: bottom - air });
      }
    }

    seen.forEach((one, index) => {
      for (const other of seen.slice(index + 1)) {
        if (one.element === other.element) continue;
        if (isGlued(one, other)) report('glued', `${one.text} | ${other.text}`);
        const left = Math.max(one.left, other.left);
        const right = Math.min(one.right, other.right);
        const top = Math.max(one.top, other.top);
        const bottom = Math.min(one.bottom, other.bottom);
        if (right - left < 2 || bottom - top < 2) continue;
        const [x, y] = [(left + right) / 2, (top + bottom) / 2];
        if (x < 0 || y < 0 || x >= innerWidth || y >= innerHeight) continue;
        if (isCovered(one.element, x, y) || isCovered(other.element, x, y)) continue;
        report('overlap', `${one.text} | ${other.text}`);
      }
    });
  };

  examine();
  return [...faults.values()];
}

/**
 * Scrolls the largest list of the page by one view. Returns false when the list is at its end. This
 * function runs in the page.
 */
export function scrollOn() {
  const [scroller] = [...document.querySelectorAll('*')]
    .filter((one) => one.scrollHeight > one.clientHeight + 20 && one.clientHeight > 150)
    .filter((one) => /auto|scroll/.test(getComputedStyle(one).overflowY))
    .filter((one) => one.checkVisibility({ visibilityProperty: true }))
    .filter((one) => !one.closest('[aria-hidden="true"]'))
    .filter((one) => {
      const { left, right, top, bottom } = one.getBoundingClientRect();
      // Leave out lists that are hidden behind a sheet.
      const centre = document.elementFromPoint((left + right) / 2, (top + bottom) / 2);
      return right > 10 && left < innerWidth - 10 && one.contains(centre);
    })
    .sort((one, other) => other.clientHeight - one.clientHeight);
  const before = scroller?.scrollTop;
  if (scroller) scroller.scrollTop += scroller.clientHeight * 0.8;
  return scroller?.scrollTop !== before;
}
