/**
 * Runs in the page: finds what is wrong with the texts that can be seen. `ids` has those of all
 * texts, `english` the English ones, `coins` the names of coins.
 */
export function examineTexts({ ids, english, coins }) {
  const known = { ids: new Set(ids), english: new Set(english), coins: new Set(coins) };
  const faults = new Map();
  const tell = (kind, text) => faults.set(`${kind}\t${text}`, [kind, text]);
  /** The words of each text of the app, without the values that it is given. */
  const phrases = Object.values(globalThis.kestrelvaneApp.messages).map((text) =>
    text
      .split(/\{\w+\}/)
      .map((part) => part.trim())
      .filter((part) => /\p{L}/u.test(part) && (part.length > 1 || part > '\u{7f}')),
  );
  /** Smaller letters can't be read on a phone; those of a coin beside a title may be. */
  const LEAST_FONT_SIZE = 8;
  const LONGEST_UNIT = 5;
  const isLetter = (char = '') => /[a-z]/i.test(char);
  /** Whole words only, where there are such. */
  const holds = (text, part) => {
    const at = text.indexOf(part);
    const [before, after] = [text[at - 1], text[at + part.length]];
    return (
      at >= 0 &&
      !(isLetter(before) && isLetter(part[0])) &&
      !(isLetter(after) && isLetter(part.at(-1)))
    );
  };
  /** Names of coins, of users and the like may be too long for their place. */
  const isOwnText = (text) =>
    !known.coins.has(text) &&
    phrases.some((parts) => parts.length > 0 && parts.every((part) => holds(text, part)));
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
  // No font has a sign for this one: whatever looks like it has none either.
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

  /** Whether a part of the text is cut off; undefined when nothing of it can be seen. */
  const isCut = (box, element, isWrapped) => {
    // The blank at which a line is broken hangs over its end.
    const hanging = isWrapped ? 6 : 1.5;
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
        // Letters keep some air above and below.
        if (open[axis] && clips[axis]) cut ||= Math.max(after, before) > (axis ? 6 : hanging);
        if (scrolls[axis]) open[axis] = false;
      }
    }
    if (box.right <= 0 || box.left >= innerWidth) return undefined;
    return cut || (open[0] && (box.right > innerWidth + hanging || box.left < -1));
  };

  const blockOf = (element) =>
    getComputedStyle(element).display === 'inline' ? blockOf(element.parentElement) : element;

  /** What is dimmed lies behind on purpose. */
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

  /** Texts beside each other that read as one, since they have no gap. */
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

  const look = () => {
    const seen = [];
    const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    while (walker.nextNode()) {
      const node = walker.currentNode;
      const element = node.parentElement;
      const text = node.data.trim();
      if (!text || /^(SCRIPT|STYLE|NOSCRIPT)$/.test(element.tagName)) continue;
      if (!element.checkVisibility({ opacityProperty: true, visibilityProperty: true })) continue;
      if (element.closest('[aria-hidden="true"]')) continue;
      const range = document.createRange();
      range.selectNodeContents(node);
      const box = range.getBoundingClientRect();
      if (box.width < 1 || box.height < 1) continue;
      const lines = [...range.getClientRects()];
      // A line that ends in an ellipsis is told twice.
      const isWrapped = lines.some(({ top }) => top > lines[0].top + 1);
      const cut = isCut(box, element, isWrapped);
      if (cut === undefined) continue;

      // A text that shrinks to fit is a part of its line.
      const line = blockOf(element);
      const { right: lineEnd, width: room } = line.getBoundingClientRect();
      const hasEllipsis =
        (line.scrollWidth > line.clientWidth + 1 || (!isWrapped && box.width > room + 0.1)) &&
        getComputedStyle(line).textOverflow === 'ellipsis';
      if ((cut || hasEllipsis) && isOwnText(text)) tell('cut', text);
      for (const word of text.match(/[\w.]+/g) ?? []) {
        if (/[_.]/.test(word) && known.ids.has(word)) tell('raw id', text);
      }
      if (known.english.has(text) && /[a-z]{3}/.test(text)) tell('English', text);
      const { fontFamily, fontSize } = getComputedStyle(element);
      const isTiny = Number.parseFloat(fontSize) < LEAST_FONT_SIZE;
      if (isTiny && text.length > LONGEST_UNIT && isOwnText(text)) tell('tiny', text);
      for (const char of text) {
        if (char > '\u{7f}' && isMissing(char, fontFamily)) tell('no glyph', `${char} in ${text}`);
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
        if (isGlued(one, other)) tell('glued', `${one.text} | ${other.text}`);
        const left = Math.max(one.left, other.left);
        const right = Math.min(one.right, other.right);
        const top = Math.max(one.top, other.top);
        const bottom = Math.min(one.bottom, other.bottom);
        if (right - left < 2 || bottom - top < 2) continue;
        const [x, y] = [(left + right) / 2, (top + bottom) / 2];
        if (x < 0 || y < 0 || x >= innerWidth || y >= innerHeight) continue;
        if (isCovered(one.element, x, y) || isCovered(other.element, x, y)) continue;
        tell('overlap', `${one.text} | ${other.text}`);
      }
    });
  };

  look();
  return [...faults.values()];
}

/** Runs in the page: scrolls what fills most of it one view further, unless it is at its end. */
export function scrollOn() {
  const [scroller] = [...document.querySelectorAll('*')]
    .filter((one) => one.scrollHeight > one.clientHeight + 20 && one.clientHeight > 150)
    .filter((one) => /auto|scroll/.test(getComputedStyle(one).overflowY))
    .filter((one) => one.checkVisibility({ visibilityProperty: true }))
    .filter((one) => !one.closest('[aria-hidden="true"]'))
    .filter((one) => {
      const { left, right, top, bottom } = one.getBoundingClientRect();
      // What lies behind a sheet doesn't scroll.
      const centre = document.elementFromPoint((left + right) / 2, (top + bottom) / 2);
      return right > 10 && left < innerWidth - 10 && one.contains(centre);
    })
    .sort((one, other) => other.clientHeight - one.clientHeight);
  const before = scroller?.scrollTop;
  if (scroller) scroller.scrollTop += scroller.clientHeight * 0.8;
  return scroller?.scrollTop !== before;
}
