/** A part of the window, in points. */
export interface Area {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/** Presses that are at most this far above or below each other, in points, are at the same place. */
export const MAX_REPEAT_DISTANCE = 30;

/** Returns an area around a part of a horizontal line. */
export const areaAround = (left: number, right: number, y: number, sideways: number): Area => ({
  left: left - sideways,
  right: right + sideways,
  top: y - MAX_REPEAT_DISTANCE,
  bottom: y + MAX_REPEAT_DISTANCE,
});

export const isInside = ({ left, right, top, bottom }: Area, x: number, y: number): boolean =>
  x >= left && x <= right && y >= top && y <= bottom;
