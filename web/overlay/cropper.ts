/*
 * Shows the photo in a dialog, behind a window of fixed width, and resolves to the section seen
 * through it, in the photo's own pixels. Drags change one shared offset in screen pixels, which is
 * divided by the scale only when the user confirms. The photo must have loaded before, because the
 * scale is computed from its natural size.
 */
import type { PhotoCrop } from 'react-native';
import { isMainPress, isStillPressed } from '../input/pressedButton';
import type { Section } from '../native/picture';
import { openDialog } from './dialog';
import { element } from './element';

/** The width of the crop window, in pixels. */
const WINDOW_WIDTH = 260;

/**
 * Lets the user choose a section of a photo by dragging it under a crop window. Rejects if they
 * cancel.
 */
export function chooseSection(
  photo: HTMLImageElement,
  { width, height, title, chooseText, cancelText }: PhotoCrop,
): Promise<Section> {
  const windowHeight = (WINDOW_WIDTH * height) / width;
  // Scales the photo so that it covers the whole window, and is larger in one direction at most.
  const scale = Math.max(WINDOW_WIDTH / photo.naturalWidth, windowHeight / photo.naturalHeight);
  // The scaled pixels outside the window, which limit the shift. A photo of 4000 × 3000 in a
  // square window gets the scale 260 / 3000: about 87 pixels are left sideways, none vertically.
  const room = {
    x: photo.naturalWidth * scale - WINDOW_WIDTH,
    y: photo.naturalHeight * scale - windowHeight,
  };
  const shift = { x: room.x / 2, y: room.y / 2 };
  const clamp = (value: number, max: number) => Math.min(Math.max(value, 0), max);
  const move = (byX: number, byY: number) => {
    // A drag to the right uncovers the photo's left side, so the shift shrinks.
    shift.x = clamp(shift.x - byX, room.x);
    shift.y = clamp(shift.y - byY, room.y);
    photo.style.transform = `translate(${-shift.x}px, ${-shift.y}px)`;
  };

  // Otherwise the browser's own image drag would cancel the pointer events.
  photo.draggable = false;
  photo.style.width = `${photo.naturalWidth * scale}px`;
  move(0, 0);
  const frame = element('div', 'phone-crop', photo);
  frame.style.width = `${WINDOW_WIDTH}px`;
  frame.style.height = `${windowHeight}px`;
  let lastPoint: { x: number; y: number } | undefined;
  frame.addEventListener('pointerdown', (event) => {
    if (!isMainPress(event)) return;
    frame.setPointerCapture(event.pointerId);
    lastPoint = { x: event.clientX, y: event.clientY };
  });
  frame.addEventListener('pointermove', (event) => {
    if (!lastPoint) return;
    // The release fires `lostpointercapture`, which clears the last point and so ends the drag.
    if (!isStillPressed(event)) {
      frame.releasePointerCapture(event.pointerId);
      return;
    }
    const { clientX: x, clientY: y } = event;
    move(x - lastPoint.x, y - lastPoint.y);
    lastPoint = { x, y };
  });
  frame.addEventListener('lostpointercapture', () => {
    lastPoint = undefined;
  });

  return new Promise((resolve, reject) => {
    const cancel = () => reject(new Error('No part of the photo was chosen'));
    openDialog({
      title,
      content: frame,
      actions: [
        { text: cancelText, style: 'cancel', onPress: cancel },
        {
          text: chooseText,
          // Without a drag, a photo of 4000 × 3000 in a square window yields x 500, y 0 and a size
          // of 3000 × 3000.
          onPress: () =>
            resolve({
              x: shift.x / scale,
              y: shift.y / scale,
              width: WINDOW_WIDTH / scale,
              height: windowHeight / scale,
            }),
        },
      ],
      onDismiss: cancel,
    });
  });
}
