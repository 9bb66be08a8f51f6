// The scenes of the tutorial clips, which `scripts/draw-clips.js` records in a browser.
// Each scene draws one frame on a canvas of 540 x 960; `t` runs from 0 to 1 during the clip.

const INK = '#FFFFFF';
const SOFT = '#8A90A2';
const ACCENT = '#459BFF';
const RISE = '#00B09B';
const FALL = '#F04866';

/**
 * Returns the progress from 0 to 1 between two times of a clip. It is slower at its start and end.
 */
const during = (t, from, to) => {
  // Clamping holds the result at 0 before `from` and at 1 after `to`. `from` and `to` must differ,
  // since equal times divide by zero.
  const part = Math.min(1, Math.max(0, (t - from) / (to - from)));
  // Eases the linear part: a quarter of the time gives 0.16, half gives 0.5.
  return part * part * (3 - 2 * part);
};

function text(
  context,
  words,
  x,
  y,
  { size = 24, colour = INK, weight = 400, align = 'left' } = {},
) {
  // Font, colour and alignment are set on each call, because the canvas keeps what the previous
  // drawing left there.
  context.font = `${weight} ${size}px system-ui, sans-serif`;
  context.fillStyle = colour;
  context.textAlign = align;
  context.fillText(words, x, y);
}

function card(context, x, y, width, height, colour = '#242833') {
  context.fillStyle = colour;
  context.beginPath();
  context.roundRect(x, y, width, height, 20);
  context.fill();
}

function dot(context, x, y, radius, colour) {
  context.fillStyle = colour;
  // Without a new path, the fill would also cover the shapes of the path before it.
  context.beginPath();
  context.arc(x, y, radius, 0, 2 * Math.PI);
  context.fill();
}

/** Draws the caption of the current step. */
function caption(context, t, steps) {
  // Takes the latest step that has begun, so `steps` must be in order of their start times. In
  // `bot_guide`, `t` = 0.5 picks the step of 0.36.
  const [from, words] = steps.findLast(([start]) => t >= start) ?? steps[0];
  context.globalAlpha = during(t, from, from + 0.04);
  const lines = words.split('\n');
  lines.forEach((line, index) => {
    text(context, line, 270, 130 + index * 42, { size: 31, weight: 700, align: 'center' });
  });
  context.globalAlpha = 1;
}

/**
 * Returns the height of the price line at `x`. The line swings through the price range; as on any
 * canvas, low prices have a large `y`.
 */
const priceAt = (x) => 520 + 130 * Math.sin(x / 38) + 55 * Math.sin(x / 17);

export function bot_guide(context, t) {
  caption(context, t, [
    [0, 'Choose a price range'],
    [0.18, 'The bot divides it\ninto a grid'],
    [0.36, 'It buys when the price falls\nand sells when it rises'],
    [0.8, 'Each pair of trades\nis a small profit'],
  ]);

  // `priceAt` stays within 520 ± 185, so from 335 to 705. The outer lines at 330 and 710 are
  // therefore never crossed, and only the five inner ones trade.
  const lines = [330, 393, 457, 520, 583, 647, 710];
  context.lineWidth = 2;
  lines.forEach((y, index) => {
    // The two edges appear first. The inner lines follow 0.02 apart, and the last of them is
    // complete at 0.36, just when the price begins to move.
    const edge = index === 0 || index === lines.length - 1;
    const drawn = edge
      ? during(t, 0.03, 0.14)
      : during(t, 0.18 + index * 0.02, 0.26 + index * 0.02);
    context.strokeStyle = edge ? ACCENT : '#454B5C';
    context.beginPath();
    context.moveTo(40, y);
    context.lineTo(40 + 460 * drawn, y);
    context.stroke();
  });

  // Linear, unlike `during`, so that the price moves at a steady pace: halfway, at `t` = 0.61, it
  // has reached x = 270.
  const reached = 40 + 460 * Math.min(1, Math.max(0, (t - 0.36) / 0.5));
  // Trades are found again from the left edge in each frame, so a frame depends only on `t` and
  // not on the frames before it.
  const trades = [];
  let holds = 0;
  context.strokeStyle = INK;
  context.lineWidth = 4;
  context.beginPath();
  for (let x = 40; x <= reached; x += 2) {
    context.lineTo(x, priceAt(x));
    for (const y of lines) {
      const before = priceAt(x - 2);
      // A growing `y` is a falling price, hence a buy. A price that lands exactly on a line trades
      // once: in the next step `before` equals `y`, and neither condition holds.
      if (before < y && priceAt(x) >= y) {
        holds += 1;
        trades.push([x, y, RISE]);
      } else if (before > y && priceAt(x) <= y && holds > 0) {
        // A sale needs an earlier buy. The price starts at about y = 672 and first rises past the
        // line at 647, which sells nothing.
        holds -= 1;
        trades.push([x, y, FALL]);
      }
    }
  }
  // Must precede the dots: `dot` begins a new path, which would discard the price line.
  context.stroke();
  for (const [x, y, colour] of trades) dot(context, x, y, 9, colour);

  if (t > 0.36) {
    // The colour also tells the kind of trade, so `RISE` and `FALL` must differ. Three sales show
    // +2.4 USDT.
    const sold = trades.filter(([, , colour]) => colour === FALL).length;
    dot(context, 60, 792, 9, RISE);
    text(context, 'buys', 80, 800, { colour: SOFT });
    dot(context, 170, 792, 9, FALL);
    text(context, 'sells', 190, 800, { colour: SOFT });
    text(context, `+${(sold * 0.8).toFixed(1)} USDT`, 500, 804, {
      size: 36,
      weight: 700,
      colour: RISE,
      align: 'right',
    });
  }
}

export function copy_traders_bots(context, t) {
  caption(context, t, [
    [0, 'See which bots earn most'],
    [0.35, 'Open the one you like'],
    [0.62, 'Copy its settings\nand choose your amount'],
    [0.84, 'Your bot is running'],
  ]);

  const rows = [
    ['BTC / USDT', '+38.2%'],
    ['ETH / USDT', '+31.7%'],
    ['SOL / USDT', '+24.9%'],
    ['LTC / USDT', '+18.4%'],
  ];
  // Fades the list out and the details in at once: at `t` = 0.47 both are half visible.
  const opened = during(t, 0.42, 0.52);
  context.globalAlpha = 1 - opened;
  rows.forEach(([pair, profit], index) => {
    const shown = during(t, 0.04 + index * 0.05, 0.14 + index * 0.05);
    const y = 280 + index * 120 + 40 * (1 - shown);
    // Multiplies the row's own fade by that of the whole list, so a row can't reappear while the
    // details open.
    context.globalAlpha = shown * (1 - opened);
    // `undefined` selects the default colour of `card`.
    card(context, 40, y, 460, 100, index === 0 && t > 0.36 ? '#2C3B55' : undefined);
    text(context, pair, 70, y + 60, { size: 26, weight: 600 });
    text(context, profit, 470, y + 60, { size: 28, weight: 700, colour: RISE, align: 'right' });
  });

  context.globalAlpha = opened;
  card(context, 40, 280, 460, 420);
  text(context, 'BTC / USDT', 70, 345, { size: 32, weight: 700 });
  // The amount counts up while the caption speaks of it: 250 USDT at `t` = 0.7.
  [
    ['Price range', '58,000 to 71,000'],
    ['Grids', '40'],
    ['Your amount', `${Math.round(500 * during(t, 0.64, 0.76))} USDT`],
  ].forEach(([name, value], index) => {
    text(context, name, 70, 415 + index * 56, { colour: SOFT });
    text(context, value, 470, 415 + index * 56, { weight: 600, align: 'right' });
  });
  const running = t > 0.84;
  card(context, 70, 590, 400, 76, running ? RISE : ACCENT);
  text(context, running ? 'Running' : 'Copy', 270, 638, { size: 28, weight: 700, align: 'center' });
  context.globalAlpha = 1;
}

export function api_binance(context, t) {
  caption(context, t, [[0, 'Connect your\nBinance account']]);
  [
    ['Open API Management', 'on the web site of Binance'],
    ['Create an API key', 'and copy both of its parts'],
    ['Allow reading and trading', 'but never withdrawals'],
    ['Paste both parts here', 'They are stored encrypted'],
  ].forEach(([step, detail], index) => {
    const from = 0.08 + index * 0.2;
    const shown = during(t, from, from + 0.08);
    const y = 260 + index * 140 + 40 * (1 - shown);
    context.globalAlpha = shown;
    card(context, 40, y, 460, 116);
    // A step is ticked 0.01 before the next card starts to appear, for example at 0.27 and 0.28.
    const done = t > from + 0.19;
    dot(context, 90, y + 58, 24, done ? RISE : ACCENT);
    text(context, done ? '✓' : String(index + 1), 90, y + 67, { weight: 700, align: 'center' });
    text(context, step, 135, y + 52, { size: 24, weight: 600 });
    text(context, detail, 135, y + 86, { size: 21, colour: SOFT });
  });
  // The last card leaves its own opacity behind, which is 0 until `t` = 0.68 and would hide
  // whatever is drawn next.
  context.globalAlpha = 1;
}
