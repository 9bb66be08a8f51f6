import type { Area } from './pressedArea';

const cover = document.createElement('div');
// Keeps the focus where it is.
cover.addEventListener('mousedown', (event) => event.preventDefault());

/** How often the cover gets its place again. The shield after a sheet closes lasts longer. */
const PLACE_INTERVAL_MS = 100;

let timer: ReturnType<typeof setTimeout> | undefined;
let interval: ReturnType<typeof setInterval> | undefined;

export function uncoverArea(): void {
  clearTimeout(timer);
  clearInterval(interval);
  // The cover is only hidden: browsers don't report the end of a touch whose target has been removed.
  cover.style.display = 'none';
}

const isScrollable = (element: Element) => /auto|scroll/.test(getComputedStyle(element).overflow);

/** Makes the cover a part of what is visible at the area now. */
function placeCover(area: Area): void {
  // A cover in view would count as a part of the content.
  cover.style.display = 'none';
  const elements = document.elementsFromPoint(
    (area.left + area.right) / 2,
    (area.top + area.bottom) / 2,
  );
  // Other covers are empty, and can disappear earlier.
  const content = elements.find((each) => each.hasChildNodes());
  const parent =
    elements.find((each) => each.contains(content ?? null) && isScrollable(each)) ?? document.body;
  const origin = parent.getBoundingClientRect();
  const left = area.left - origin.left + parent.scrollLeft;
  const top = area.top - origin.top + parent.scrollTop;
  // Ends where the content does: a larger cover would make it longer.
  const right = Math.min(left + area.right - area.left, parent.scrollWidth);
  const bottom = Math.min(top + area.bottom - area.top, parent.scrollHeight);
  Object.assign(cover.style, {
    display: 'block',
    position: 'absolute',
    zIndex: 2147483647,
    left: `${left}px`,
    top: `${top}px`,
    width: `${right - left}px`,
    height: `${bottom - top}px`,
  });
  if (cover.parentElement !== parent) parent.append(cover);
}

/**
 * Covers an area, so that no button there reacts to the mouse, and browser tests wait until one does.
 * The cover is a part of what scrolls there, and keeps nobody from scrolling.
 */
export function coverArea(area: Area, milliseconds: number): void {
  uncoverArea();
  placeCover(area);
  // The content may scroll, and a sheet that closes takes the cover with it.
  interval = setInterval(() => placeCover(area), PLACE_INTERVAL_MS);
  if (milliseconds < Number.POSITIVE_INFINITY) timer = setTimeout(uncoverArea, milliseconds);
}
