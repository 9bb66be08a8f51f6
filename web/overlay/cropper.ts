import type { PhotoCrop } from 'react-native';
import type { Section } from '../native/picture';
import { openDialog } from './dialog';
import { element } from './element';

/** Width of the window on the photo; `page.css` draws it as wide. */
const WINDOW = 260;

/** Lets the user drag a photo under a window of the wanted form. Rejects when they turn back. */
export function chooseSection(
  photo: HTMLImageElement,
  { width, height, title, chooseText, cancelText }: PhotoCrop,
): Promise<Section> {
  const windowHeight = (WINDOW * height) / width;
  // The photo fills the window, and juts out on two sides at most.
  const scale = Math.max(WINDOW / photo.naturalWidth, windowHeight / photo.naturalHeight);
  const room = {
    x: photo.naturalWidth * scale - WINDOW,
    y: photo.naturalHeight * scale - windowHeight,
  };
  const shift = { x: room.x / 2, y: room.y / 2 };
  const within = (value: number, most: number) => Math.min(Math.max(value, 0), most);
  const move = (byX: number, byY: number) => {
    shift.x = within(shift.x - byX, room.x);
    shift.y = within(shift.y - byY, room.y);
    photo.style.transform = `translate(${-shift.x}px, ${-shift.y}px)`;
  };

  photo.draggable = false;
  photo.style.width = `${photo.naturalWidth * scale}px`;
  move(0, 0);
  const frame = element('div', 'crop', photo);
  frame.style.height = `${windowHeight}px`;
  let held: { x: number; y: number } | undefined;
  frame.addEventListener('pointerdown', ({ pointerId, clientX: x, clientY: y }) => {
    frame.setPointerCapture(pointerId);
    held = { x, y };
  });
  frame.addEventListener('pointermove', ({ clientX: x, clientY: y }) => {
    if (!held) return;
    move(x - held.x, y - held.y);
    held = { x, y };
  });
  frame.addEventListener('lostpointercapture', () => {
    held = undefined;
  });

  return new Promise((resolve, reject) => {
    const turnBack = () => reject(new Error('No part of the photo was chosen'));
    openDialog({
      title,
      content: frame,
      actions: [
        { text: cancelText, style: 'cancel', onPress: turnBack },
        {
          text: chooseText,
          onPress: () =>
            resolve({
              x: shift.x / scale,
              y: shift.y / scale,
              width: WINDOW / scale,
              height: windowHeight / scale,
            }),
        },
      ],
      onDismiss: turnBack,
    });
  });
}
