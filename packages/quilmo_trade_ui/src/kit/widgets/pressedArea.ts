/** A part of the window, in points. */
export interface Area {
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/** Presses that are at most this far above or below each other, in points, are at the same place. */
export const MAX_REPEAT_DISTANCE = 30;

export const areaOfPoint = (x: number, y: number): Area => ({
  left: x,
  right: x,
  top: y,
  bottom: y,
});

/** Enlarges an area to both sides, and by what is near a press at the height `y`. */
export const enlarge = (area: Area, y: number, sideways = 0): Area => ({
  left: area.left - sideways,
  right: area.right + sideways,
  top: Math.min(area.top, y - MAX_REPEAT_DISTANCE),
  bottom: Math.max(area.bottom, y + MAX_REPEAT_DISTANCE),
});

export const isInside = ({ left, right, top, bottom }: Area, x: number, y: number): boolean =>
  x >= left && x <= right && y >= top && y <= bottom;
