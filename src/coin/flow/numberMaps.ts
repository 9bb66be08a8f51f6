/**
 * Maps numbers linearly between ranges by scaling around their centres, without clamping;
 * `transformNumber` needs `fromMin` and `fromMax` to differ.
 */
export const scaleNumber = (x: number, center: number, targetCenter: number, factor: number) =>
  (x - center) * factor + targetCenter;

export const transformNumber = (
  x: number,
  fromMin: number,
  fromMax: number,
  toMin: number,
  toMax: number,
) =>
  scaleNumber(
    x,
    fromMin + (fromMax - fromMin) / 2,
    toMin + (toMax - toMin) / 2,
    (toMax - toMin) / (fromMax - fromMin),
  );
