interface DonutLabel {
  text: string;
  /** From the slice's edge over the elbow to the text. */
  line: readonly [x: number, y: number][];
  isLeft: boolean;
}

const LINE_HEIGHT = 13;
/** From the ring to the elbows. */
const GAP = 7;
const ARM = 12;

/** How far a circle reaches to the side at a height. */
const halfWidthAt = (height: number, radius: number): number =>
  Math.sqrt(Math.max(0, radius ** 2 - height ** 2));

/** Moves texts apart that would cover each other, and keeps them in sight. */
function spreadApart(heights: readonly number[], lowest: number, highest: number): number[] {
  const placed: number[] = [];
  for (const [index, height] of heights.entries()) {
    placed.push(Math.max(height, lowest, (placed[index - 1] ?? -Infinity) + LINE_HEIGHT));
  }
  let limit = highest;
  return placed
    .reverse()
    .map((height) => {
      const kept = Math.min(height, limit);
      limit = kept - LINE_HEIGHT;
      return kept;
    })
    .reverse();
}

/** Where the texts around a donut stand, counted from its centre. Slices go clockwise from the top. */
export function donutLabels(
  slices: readonly { value: number; text: string }[],
  radius: number,
  height: number,
): DonutLabel[] {
  const total = slices.reduce((sum, { value }) => sum + value, 0);
  let sumBefore = 0;
  const labels = slices.map(({ value, text }) => {
    const angle = total > 0 ? (2 * Math.PI * (sumBefore + value / 2)) / total : 0;
    sumBefore += value;
    return { text, x: Math.sin(angle), y: -Math.cos(angle) };
  });
  const outer = radius + GAP;
  return [false, true].flatMap((isLeft) => {
    const outwards = isLeft ? -1 : 1;
    const side = labels.filter(({ x }) => x < 0 === isLeft).sort((a, b) => a.y - b.y);
    const edge = (height - LINE_HEIGHT) / 2;
    const heights = spreadApart(
      side.map(({ y }) => y * outer),
      -edge,
      edge,
    );
    return side.map(({ text, x, y }, index): DonutLabel => {
      const elbow = heights[index] ?? 0;
      // A text that had to move still stands beside the ring, with all of its height.
      const nearest = Math.max(0, Math.abs(elbow) - LINE_HEIGHT / 2);
      const end = Math.max(Math.abs(x) * outer + ARM, halfWidthAt(nearest, outer));
      return {
        text,
        isLeft,
        line: [
          [x * radius, y * radius],
          [outwards * (end - ARM), elbow],
          [outwards * end, elbow],
        ],
      };
    });
  });
}
