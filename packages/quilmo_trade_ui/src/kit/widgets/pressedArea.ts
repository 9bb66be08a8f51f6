/** A part of the window, in points. */
export interface Area {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/**
 * Presses that are at most this far from each other, in points, are at the same place: the thumb of an
 * impatient user wanders, mostly to the sides. "Cancel" beside "Confirm" is further away.
 */
const MAX_DISTANCE = { x: 100, y: 30 };

export const areaOfPoint = (x: number, y: number): Area => ({
  left: x,
  right: x,
  top: y,
  bottom: y,
});

/** Enlarges an area by what is near a press. */
export const enlarge = (area: Area, x: number, y: number): Area => ({
  left: Math.min(area.left, x - MAX_DISTANCE.x),
  right: Math.max(area.right, x + MAX_DISTANCE.x),
  top: Math.min(area.top, y - MAX_DISTANCE.y),
  bottom: Math.max(area.bottom, y + MAX_DISTANCE.y),
});

export const isInside = ({ left, right, top, bottom }: Area, x: number, y: number): boolean =>
  x >= left && x <= right && y >= top && y <= bottom;

/**
 * A touch that moves further than this, in points, ends the pause, because the user scrolls. A thumb that
 * taps fast may slip less far.
 */
export const MAX_TREMOR = 30;
