const stop = (event: Event) => event.stopPropagation();

/**
 * Lets a mouse mark the text of a field without dragging the sheet around it: gestures don't see a
 * mouse press in a field.
 */
export function markTextWithoutDragging(root: HTMLElement): void {
  root.addEventListener(
    'pointerdown',
    ({ pointerType, target }) => {
      const isField = target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement;
      // Stops the event only at the field, after the listeners of the root and the window.
      if (isField && pointerType === 'mouse') {
        target.addEventListener('pointerdown', stop, { once: true });
      }
    },
    { capture: true, passive: true },
  );
}
